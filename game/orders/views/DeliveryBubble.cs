/*
 * Follows the orders of one building and shows the bubble while an order has a target whose name
 * tag is among the keys. Init runs when a player has loaded: it lets go of the previous building,
 * finds the current one and subscribes to its orders and to item changes. Both events lead to
 * OnGenerateTask, which goes through the orders afresh and sets the mode, the visibility and
 * currentQuest. OnTap then hands the building and that order to OpenWindow.
 */
namespace Vantor.Game;

/// <summary>A bubble far from a delivery building that shows while some of its targets have an order. A tap leads to the building.</summary>
public class DeliveryBubble : SceneComponent, IClickable
{
    public enum Mode : byte
    {
        IsReady = 0,
        NotReady = 1,
    }

    [Stored, Description("the window that a tap opens, if any")] TypeSerialized openInterface = new();
    [Stored, Id(typeof(EntityDatabase)), Description("the building's type")] int _owner = -1;
    [Stored, Description("a tap moves the camera to the building")] bool moveOnTap = true;
    [Stored, Description("the name keys of the targets")] string[] keys = [];
    [Stored, Description("its modes are ready and not ready")] ModeSwitcher _modeSwitcher;
    [Stored] Animator showHideAnimator;
    [Stored, Description("the animator's parameter that shows the bubble")] string animatorKey = "isVisible";

    IHaveDeliveryTarget owner;
    EntityBase _ownerEntity;
    QuestInfo currentQuest;

    /// <summary>
    /// Looked up on first use and then kept. Release clears it, so that after another load the
    /// building is taken from the entities current at that time.
    /// </summary>
    public EntityBase ownerEntity
    {
        get => _ownerEntity != null ? _ownerEntity : _ownerEntity = PlayerEntities.Current.GetEntity(EntityDatabase.Get(_owner));
        set => _ownerEntity = value;
    }

    public Mode mode
    {
        get => (Mode)_modeSwitcher.Mode;
        set => _modeSwitcher.Mode = (int)value;
    }

    public void Show(bool visible)
    {
        // While another player is the active one, the animator keeps its state; Hide has no such
        // condition.
        if (Player.Active == Player.Current)
            showHideAnimator.SetBool(animatorKey, visible);
    }

    public void Hide() => showHideAnimator.SetBool(animatorKey, false);

    public void OnTap()
    {
        if (Player.Active != Player.Current || ownerEntity == null)
            return;
        if (moveOnTap)
            GameCamera.Instance.Show(ownerEntity.Position);
        OpenWindow(openInterface, ownerEntity, currentQuest);
    }

    /// <summary>Opens the window of that class, if one is named, and puts the order forward in it.</summary>
    internal static void OpenWindow(TypeSerialized windowType, EntityBase building, QuestInfo order)
    {
        // Leaves without opening anything when no class is named or the manager has no window of
        // that class.
        if (windowType.Type is not { } type || GUIManager.Instance.GetWindow(type) is var window && window == null)
            return;
        if (window is EntityWindowBase entityWindow)
            entityWindow.Open(building);
        else
            window.Open();
        if (window is IUIQuestBoard board && order != null)
            board.SelectQuest(order);
    }

    protected override void WhenStarted()
    {
        Player.OnLoaded += Init;
        // The player may have loaded before this object started, and the event for that load would
        // not reach it.
        if (Player.Current != null && Player.Current.IsLoaded)
            Init(Player.Current, true);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoaded -= Init;
        Release();
    }

    void Init(Player player, bool loaded)
    {
        Hide();
        if (player == null || !player.IsCurrent)
            return;
        // Detaches the handlers of an earlier load first; otherwise each load would add another
        // subscription. It also clears the cached building, so the lookup below starts anew.
        Release();
        mode = Mode.NotReady;
        owner = ownerEntity as IHaveDeliveryTarget;
        // The cast gives null both when the building is not found and when it has no delivery
        // targets.
        if (owner == null)
        {
            EngineLog.Error($"[DeliveryBubble: {ObjectName}] Не найден родитель-доставка", this);
            return;
        }
        owner.OnGenerateTasks += OnGenerateTask;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        OnGenerateTask(owner);
    }

    void Release()
    {
        owner?.OnGenerateTasks -= OnGenerateTask;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        (owner, _ownerEntity, currentQuest) = (null, null, null);
    }

    void OnItemsUpdate(int id, double count, SceneObject source) => OnGenerateTask(owner);

    void OnGenerateTask(object sender)
    {
        bool isAny = false, isReady = false;
        foreach (var request in owner.GetTasks())
        {
            // Once a ready order is found the rest are passed over, so currentQuest stays on the
            // first ready match. If matches A, B and C come in that order and only B is ready, A
            // is replaced by B and C is skipped; if none is ready, C remains.
            if (isReady || owner.TargetOf(request) is not { } target || Array.IndexOf(keys, target.Name.Tag) < 0)
                continue;
            currentQuest = request;
            isAny = true;
            // An order that is ready but not in the active state still shows the bubble, though in
            // the not-ready mode.
            isReady = request is { State: QuestState.Active, Ready: true };
        }
        mode = isReady ? Mode.IsReady : Mode.NotReady;
        Show(isAny);
    }
}
