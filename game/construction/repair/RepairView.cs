namespace Vantor.Game;

/// <summary>The base of the parts of a ruin's view. It starts them once the profile is loaded, and passes taps on to them.</summary>
public abstract class RepairView : SceneComponent, IEntityView
{
    [Stored, Description("a window that offers the repair in place of the usual dialog")]
    TypeSerialized repairWindow = new();

    protected EntityBase owner;

    /// <summary>Null when the entity is not on the map.</summary>
    protected ComponentMapObjectData map;

    bool takesTaps;

    public Type WndType() => repairWindow?.Type;

    public virtual void Init(EntityBase entity, EntityData entityData)
    {
        if (entity == null)
            return;
        Unsubscribe();
        owner = entity;
        map = entity.GetData<ComponentMapObjectData>();
        if (map == null)
            EngineLog.Error("Can't get ComponentMapObjectData on " + SceneObject.ObjectName, this);
        if (Player.Active.Loaded)
            SubInit();
        else
            Player.OnLoadFinished += OnLoadFinished;
    }

    /// <summary>Opens the entity's own repair window. Returns false when its view names none.</summary>
    internal static bool TryOpenWindow(EntityBase entity, object repairData)
    {
        var view = entity.GetViewComponentsInChildren<RepairView>()?.Find(static part => part.WndType() != null);
        if (view == null || GUIManager.Instance.GetWindow(view.WndType()) is not EntityWindowBase window)
            return false;
        window.Open(entity, repairData);
        return true;
    }

    /// <summary>Subscribes to the repair and shows its state.</summary>
    protected abstract void SubInit();

    /// <summary>Returns true when the tap is used up.</summary>
    protected virtual bool OnTap(bool isOwner) => false;

    protected virtual void Unsubscribe()
    {
        Player.OnLoadFinished -= OnLoadFinished;
        TakeTaps(false);
    }

    /// <summary>While the view takes the taps, the entity opens no window of its own.</summary>
    protected void TakeTaps(bool isOn)
    {
        if (isOn == takesTaps || map == null)
            return;
        takesTaps = isOn;
        if (isOn)
            map.OnSelectFirst += OnTap;
        else
            map.OnSelectFirst -= OnTap;
    }

    /// <summary>Shows the timer of a running repair. Without a title it shows the name of the entity.</summary>
    protected void ShowTimer(long finishTime, int length, string title, Action onSpedUp) =>
        GUIController.ShowProgress(owner, finishTime, length, title ?? owner.name.Localize(),
            () => Payment.PayToHurry(() => finishTime, onSpedUp, SceneObject, "speedup_repair"), null, null);

    // A removed view is destroyed only at the end of the frame, when its successor may have started already.
    void IEntityView.DeInit(EntityBase entity, EntityData entityData) => Unsubscribe();

    protected override void WhenDestroyed() => Unsubscribe();

    void OnLoadFinished(Player player, bool isFirst)
    {
        Player.OnLoadFinished -= OnLoadFinished;
        if (owner != null && owner.ViewObject != null)
            SubInit();
    }
}
