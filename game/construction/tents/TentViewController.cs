/*
 * Shows a tent over a building site from the moment the view is switched on until the opening has
 * played. WhenEnabled reads the building's class and subscribes to the owner's final click, then
 * Resize spawns the matching template below the container. That click starts the opening; its
 * animation event makes the owner put up the building, while a timer destroys the view after
 * OpeningTime. buildComplete lets the opening start only once.
 */
namespace Vantor.Game;

/// <summary>The view of an <see cref="EntityBuilder"/>. It chooses a tent for the building, and tells the builder when the tent has opened.</summary>
public class TentViewController : SceneComponent
{
    public interface ITent
    {
        event Action<bool> OnConfirm;
        event Action OnFinalClick;

        /// <summary>Replaces the tent's entity with the building, but leaves the view standing.</summary>
        void Build();
    }

    const float RewardDelay = 1.7f;

    [Stored, Description("the templates, smallest first")]
    List<TentPrefabController> tentPrefabs = [];

    [Stored, Description("tents for buildings of particular classes")]
    List<SpecialTent> specTentPrefabs = [];

    [Stored] Transform container;

    /// <summary>
    /// The tent in the scene, whereas currentPrefab is the template it was copied from.
    /// </summary>
    TentPrefabController currentPrefabClone;
    ITent owner;
    Type tentType;
    Vector3 size;
    bool buildComplete, isComplete;

    public TentPrefabController currentPrefab { get; private set; }

    public Vector3 Size
    {
        get => size;
        set
        {
            size = TentPrefabController.ToWholeCells(value);

            // Until the view is switched on, it does not know the class of the building.
            if (IsActiveAndEnabled)
                Resize();
        }
    }

    public bool IsComplete
    {
        get => isComplete;
        set
        {
            if (currentPrefabClone != null)
                currentPrefabClone.IsComplete(value);
            // Kept even without a tent, because Resize passes it on to the next one.
            isComplete = value;
        }
    }

    public void Resize()
    {
        // A special tent for exactly this class wins, whatever the footprint; only otherwise is
        // the size compared.
        var special = specTentPrefabs.Find(tent => tent.Key.Type == tentType);
        var template = special != null ? special.TentPrefab : TentPrefabController.Choose(tentPrefabs, size);
        if (container != null && template != null)
            Resize(template);
    }

    public void Resize(TentPrefabController tent)
    {
        Clean();
        currentPrefab = tent;
        currentPrefabClone = tent.Spawn(container, size);
        // Spawn has just set the new tent to incomplete, so the stored state must be applied after
        // it.
        currentPrefabClone.IsComplete(isComplete);
        if (currentPrefabClone.eventReciever != null)
            currentPrefabClone.eventReciever.onEvent += OnAnimatorEvent;
    }

    public void Clean() => TentPrefabController.RemoveAll(container);

    public void AnimateOpen()
    {
        if (StartOpening())
            Build();
    }

    /// <summary>Plays the opening and then runs the action. The view stays.</summary>
    public void AnimateOpenReward(Action onOpen)
    {
        // This call does not name the view as its owner, unlike the one in Build, which
        // WhenDestroyed cancels.
        if (StartOpening() && onOpen != null)
            Delay.CallIn(onOpen, RewardDelay);
    }

    /// <summary>Destroys the view when the opening has played.</summary>
    public void Build() => Delay.CallIn(() => Destroy(SceneObject), TentPrefabController.OpeningTime, this);

    protected override void WhenEnabled()
    {
        if (SceneObject.Get<EntityView>() is { Entity: { } entity })
        {
            // Must be known before Resize below, which looks for a special tent by this class.
            tentType = entity.EntityData.GetBehaviour();
            owner = entity as ITent;
        }
        if (owner != null)
            owner.OnFinalClick += AnimateOpen;
        // A view switched on again after its opening gets no new tent.
        if (!buildComplete)
            Resize();
    }

    protected override void WhenDisabled()
    {
        if (owner != null)
            owner.OnFinalClick -= AnimateOpen;
    }

    protected override void WhenDestroyed() => Delay.CancelCallIn(this);

    bool StartOpening()
    {
        if (buildComplete)
            return false;
        buildComplete = true;
        if (currentPrefabClone != null)
            currentPrefabClone.IsFinished();
        return true;
    }

    void OnAnimatorEvent(string name)
    {
        // The owner may be gone by the time the animation reaches this event.
        if (name == TentPrefabController.OpenEvent && IsAlive(owner))
            owner.Build();
    }

    public class SpecialTent
    {
        [Stored, Description("the class of the building")]
        TypeSerialized key = new();

        [Stored] TentPrefabController tentPrefab;

        public string Name => key.ToString();
        public TypeSerialized Key => key;
        public TentPrefabController TentPrefab => tentPrefab;
    }
}
