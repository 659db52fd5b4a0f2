namespace Vantor.Game;

/// <summary>Offers the steps of a room as buttons over their items, one after another.</summary>
public class InteriorBubbles : SceneComponent
{
    const float LongestPause = 0.15f, LongestOffer = 0.6f;

    /// <summary>Chooses mode 1 (true) or mode 2 (false) for the button of a next step. Without it the mode is 0.</summary>
    [NonSerialized] public Predicate<RoomStage> OnCanBeCompleted;

    [Stored, Description("its entries are SimpleImageButtons, anchored at the picture's lower left corner")] GUIList stepButtons;

    Coroutine StepLoading;

    /// <summary>Raised when the player taps a step.</summary>
    public event Action<IRoom, RoomStage> OnOfferVariantSelect;

    public event Action OnBubblesShow;

    public GUIList StepButtons => stepButtons;
    public bool IsRepeatModeShow { get; private set; }

    /// <param name="repeat">Offers the finished steps in place of the next ones.</param>
    public void OfferSteps(IRoom _room, bool repeat)
    {
        IsRepeatModeShow = repeat;
        OfferSteps(_room, repeat ? _room.GetRepeatable() : _room.GetNextSteps(), repeat);
    }

    public void OfferSteps(IRoom room, List<RoomStage> stepList, bool repeat)
    {
        Delay.StopCoroutineNow(ref StepLoading);
        StepLoading = Delay.Coroutine(PlaceButtons(room, stepList, repeat));
    }

    public void HideSteps()
    {
        Delay.StopCoroutineNow(ref StepLoading);
        stepButtons.Clear();
    }

    protected override void WhenDisabled() => HideSteps();

    protected override void WhenDestroyed()
    {
        Delay.StopCoroutineNow(ref StepLoading);
        (OnOfferVariantSelect, OnBubblesShow) = (null, null);
    }

    IEnumerator PlaceButtons(IRoom room, List<RoomStage> steps, bool repeat)
    {
        OnBubblesShow.Execute();
        stepButtons.Clear();
        for (var i = 0; i < steps.Count; i++)
        {
            PlaceButton(stepButtons.GetItem<SimpleImageButton>(i), room, steps[i], repeat);
            yield return Yield.Seconds(Math.Min(LongestPause, LongestOffer / steps.Count));
        }
    }

    void PlaceButton(SimpleImageButton button, IRoom room, RoomStage step, bool repeat)
    {
        var group = room.Data.GetGroup(step.name);
        var icon = repeat ? group.mainIcon : group.levels[step.level - 1].icon;
        void OnClick() => OnOfferVariantSelect.Execute(room, step);
        if (button is AnimatedButton animated)
            animated.Init(OnClick, icon, !room.StepComplete(step));
        else
            button.Init(OnClick, icon);
        ((RectTransform)button.Transform).AnchoredPosition = group.bubbleNode;
        if (button.SceneObject.Get<ModeSwitcher>() is var modes && modes != null)
            modes.Mode = repeat || OnCanBeCompleted == null ? 0 : OnCanBeCompleted(step) ? 1 : 2;
    }
}
