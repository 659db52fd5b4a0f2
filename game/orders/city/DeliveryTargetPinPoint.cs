/*
 * Shows one delivery target as a pin and keeps it in step with the state that its observer
 * reports. Init binds the pin to a building and an observer, and from then on a change of State
 * runs Refresh, which picks the picture and mode and then shows, highlights or hides the pin. The
 * field hidden decides between showing and highlighting. Release undoes the binding, after which
 * State reads NoQuest and taps are ignored.
 */
using System.ComponentModel;

namespace Vantor.Game;

/// <summary>The pin of one delivery target in the city delivery window.</summary>
public class DeliveryTargetPinPoint : GUIItem, IPointerClick
{
    static readonly int visibleHash = Maths.Hash("Visible"), highlightHash = Maths.Hash("Highlight");

    [Stored, Description("shows the target's picture; left out, image does")] SpritePainter icon;
    [Stored] Image image;
    [Stored, Description("may have the parameter Visible and the trigger Highlight")] Animator animator;
    [Stored, MayBeLeftOut, Description("has a mode for each state of the target")] ModeSwitcher stateSwitcher;
    [Stored, MayBeLeftOut, Description("mode 1 is the selected pin")] ModeSwitcher selectionSwitcher;
    [Stored, MayBeLeftOut, Description("mode 1 says that taking the reward opens a lootbox")] ModeSwitcher lootboxSwitcher;
    [Stored, Sound] string showSound = "", tapSound = "";

    EntityDelivery entity;
    Action<DeliveryTargetPinPoint> onClick;
    bool selected, hidden;

    /// <summary>Raised whenever <see cref="Selected"/> is set to true.</summary>
    public event Action OnSelected;

    public DeliveryTargetObserver Observer { get; private set; }
    public DeliveryTargetState State => Observer?.State ?? DeliveryTargetState.NoQuest;

    public Vector2 Position { set => ((RectTransform)Transform).AnchoredPosition = value; }
    public DeliveryTargetState Mode { set => stateSwitcher.Mode = (int)value; }
    public bool HasLootbox { set => lootboxSwitcher.Mode = value ? 1 : 0; }

    public bool Selected
    {
        get => selected;
        set
        {
            selected = value;
            if (value)
                OnSelected?.Invoke();
            selectionSwitcher.Mode = value ? 1 : 0;
        }
    }

    public void Init(EntityDelivery building, DeliveryTargetObserver observer, Action<DeliveryTargetPinPoint> onPinClick)
    {
        Mode = DeliveryTargetState.NoQuest;
        // Drops an earlier binding first, so that a pin that is used again does not stay
        // subscribed to its old observer.
        Release();
        (entity, Observer, onClick, hidden) = (building, observer, onPinClick, true);
        // At this point hidden is true, so a target that already has an order is shown with its
        // sound and not merely highlighted.
        Refresh();
        observer.PropertyChanged += OnObserverChanged;
        Init();
    }

    public override void Deinit()
    {
        Release();
        base.Deinit();
    }

    public void Refresh()
    {
        // Stops a HideRoutine that still waits. When the state goes from Active to NoQuest and
        // back within one frame, hidden is still false, so the pin is highlighted instead of shown
        // anew.
        StopAllCoroutines();
        if (State == DeliveryTargetState.NoQuest)
        {
            Hide();
            return;
        }
        if (icon != null)
            icon.Sprite = Observer.Target.Image;
        else
            image.Sprite = Observer.Target.Image;
        Mode = State;
        // The lootbox is looked up only for a complete order. The reward about to be taken counts
        // as one more task, so with TasksToOpen 5 the mark appears from TasksCurrent 4.
        HasLootbox = State == DeliveryTargetState.Complete && IsLootboxReady();
        if (hidden)
            Show();
        else
            Highlight();
    }

    /// <summary>Whether the next reward of its target opens a lootbox.</summary>
    public bool IsLootboxReady() => entity.GetCustomComponent<CCLootboxForTasksCompletion>()?.FindCounter(Observer.Target.TaskId) is { } counter
        && counter.TasksCurrent >= counter.TasksToOpen - 1;

    public void Show()
    {
        if (Has(visibleHash))
            animator.SetBool(visibleHash, true);
        Sound.Play(showSound);
        hidden = false;
    }

    public void Highlight()
    {
        if (Has(highlightHash))
            animator.SetTrigger(highlightHash);
        hidden = false;
    }

    public void Hide()
    {
        // Clears a trigger that was not consumed yet, so that no highlight plays while the pin
        // goes away.
        if (Has(highlightHash))
            animator.ResetTrigger(highlightHash);
        if (Has(visibleHash))
            StartCoroutine(HideRoutine());
        else
            Mode = DeliveryTargetState.NoQuest;
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        if (State == DeliveryTargetState.NoQuest)
            return;
        Sound.Play(tapSound);
        Highlight();
        onClick(this);
    }

    protected override void WhenDestroyed() => Release();

    bool Has(int parameter) => animator != null && animator.HasParameter(parameter);

    IEnumerator HideRoutine()
    {
        // A target passes through the state without an order when its order is dropped or replaced.
        yield return Yield.FrameEnd;
        animator.SetBool(visibleHash, false);
        // Set before the wait, so that an order arriving during the animation makes Refresh call
        // Show, which sets Visible to true again.
        hidden = true;
        yield return animator.WaitForAnimationEnd();
        Mode = DeliveryTargetState.NoQuest;
    }

    void Release()
    {
        Observer?.PropertyChanged -= OnObserverChanged;
        (entity, Observer, onClick) = (null, null, null);
    }

    void OnObserverChanged(object sender, PropertyChangedEventArgs change)
    {
        if (change.PropertyName == nameof(DeliveryTargetObserver.State))
            Refresh();
    }
}
