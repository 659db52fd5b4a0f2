namespace Vantor.Game;

/// <summary>Shows the tent over a bought building and answers the taps on it. It stands on the root of the view.</summary>
public class BuildViewController : SceneComponent, IEntityView
{
    public enum Modes : byte
    {
        Building = 0,
        Completed = 1,
        Normal = 2,
    }

    const string BubbleKey = "TentBubbles";

    [Stored, Description("only for looks besides the tent; its modes are Building, Completed and Normal")]
    ModeSwitcher _modeSwitcher;

    [Stored, Description("modes that wait for an event of the tent's animation")]
    Modes[] delayedModes = [];

    [Stored] TentSpawner tent;

    EntityBase owner;
    ComponentMapObjectData map;

    public Modes Mode
    {
        get;
        set
        {
            field = value;
            if (_modeSwitcher != null)
                _modeSwitcher.Mode = (int)value;
        }
    } = Modes.Normal;

    CCBuildingData Build => owner.GetCustomComponent<CCBuildingData>();

    public virtual void Init(EntityBase entity, EntityData entityData)
    {
        if (entity == null)
            return;
        Release();
        owner = entity;
        SubInit();
    }

    protected virtual void SubInit()
    {
        map = owner.GetData<ComponentMapObjectData>();
        if (map == null)
        {
            EngineLog.Error("empty ComponentMapObjectData on " + SceneObject.ObjectName, this);
            return;
        }
        if (tent != null)
        {
            tent.onAnimatorEvent += OnAnimationEvent;
            tent.size = map.WorldSize;
        }
        if (_modeSwitcher != null)
            _modeSwitcher.ResetMode();
        if (!owner.isComplete)
            OnStartBuild();
        CheckState(true);
    }

    protected virtual void CheckState(bool fromAnimation)
    {
        var build = Build;
        var wanted = build == null || owner.isComplete ? Modes.Normal : build.IsReadyForComplete ? Modes.Completed : Modes.Building;
        if (fromAnimation || Array.IndexOf(delayedModes, wanted) < 0)
            Mode = wanted;
        // After a load the building's own group of bubbles is newer, and empty.
        if (Mode == Modes.Completed && build is { price.Length: > 0 } && owner.BubbleNode is var node && node != null && node.GroupFind(BubbleKey) == null)
            node.GroupAdd(BubbleKey, priority: 1).Icon(IconManager.Get(Icons.wip), BubbleType.Drop);
        if (fromAnimation || tent == null || wanted == Modes.Normal)
            return;
        tent.ShowTent(wanted == Modes.Completed);
        TentCountdown.Show(owner, () => build.EndTime);
    }

    protected virtual void OnComplete(EntityBase entity)
    {
        map.OnSelectFirst -= OnTap;
        TentCountdown.Hide(owner);
        if (tent != null && Mode == Modes.Completed)
            tent.FinishTent();
        else
        {
            if (tent != null)
                tent.Clean();
            CheckState(true);
        }
        if (owner.BubbleNode != null)
            owner.BubbleNode.GroupRemove(BubbleKey);
    }

    protected override void WhenDestroyed() => Release();

    // Every view has this component, so the events find the one view that they concern.
    [AtStart(StartPhase.BeforeFirstScene)]
    static void WatchBuilds()
    {
        EntityBuildingController.OnStartBuild += static entity => Tell(entity, view => view.OnStartBuild());
        EntityBuildingController.OnReadyForComplete += static entity => Tell(entity, view => view.CheckState(false));
        EntityBuildingController.OnComplete += static entity => Tell(entity, view => view.OnComplete(entity));

        static void Tell(EntityBase entity, Action<BuildViewController> action)
        {
            if (entity.GetViewComponent<BuildViewController>() is { } view && view.map != null)
                action(view);
        }
    }

    void OnStartBuild()
    {
        if (Build == null)
            return;
        map.OnSelectFirst -= OnTap;
        map.OnSelectFirst += OnTap;
        CheckState(false);
    }

    void OnAnimationEvent(string name) => CheckState(true);

    bool OnTap(bool isOwner)
    {
        if (!isOwner)
            return true;
        if (Build is not { } build)
            return false;

        // The ready event waits in a queue, so the tap may come before it.
        CheckState(false);
        if (!build.IsReadyForComplete)
            GUIController.ShowProgress(owner, build.endTime, build.buildTime, owner.name.CapitalLocalize(), build.SpeedUp, null, null);
        else if (build.price is { Length: > 0 })
            ConstructionDialogs.AskFinishingPrice(build.price, owner, "tent_item", "open_tent", owner.BuildingComplete);
        else
            owner.BuildingComplete();
        return true;
    }

    void Release()
    {
        if (ReferenceEquals(map, null))
            return;
        map.OnSelectFirst -= OnTap;
        if (tent != null)
            tent.onAnimatorEvent -= OnAnimationEvent;
    }
}
