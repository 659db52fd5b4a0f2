namespace Vantor.SDK;

/// <summary>Taps and long presses on objects, and the one object that is selected.</summary>
public partial class Map
{
    public delegate void OnClickDelegate(Transform target, bool clicksAllowed);
    public delegate void MapObjectEventHandler(IMapObject obj);
    public delegate void MapObjectConfirmEventHandle(IMapObject obj, ref bool cancelAction);
    public delegate void IsDragAllowedDelegate(IMapObject obj, ref bool isDragAllowed);

    const string LongPressBubble = "longpress";

    static IMapObject currentSelected;

    [Stored, Description("fills up during a long press")]
    BubbleFill progressBubble;
    [Stored] int bubblePriority = 1;

    [Stored, Description("the player may move objects")]
    bool dragEnabled = true;

    [Stored, Description("the player may not move objects until this is met")]
    UnlockCondition dragUnlockCondition;

    IClickChargeable longPressTarget;
    BubbleFill progressBubbleInstance;

    /// <summary>Raised first for every click, with the object under it or null.</summary>
    public static event OnClickDelegate OnClick;
    public static event MapObjectEventHandler OnObjectClick, OnObjectSelect, OnObjectDeselect;

    /// <summary>Handlers may keep the selection, unless the deselection is forced.</summary>
    public static event MapObjectConfirmEventHandle OnBeforeObjectDeselect;

    /// <summary>Handlers may reject the long press that would start to drag an object.</summary>
    public static event IsDragAllowedDelegate IsDragAllowed;

    /// <summary>What covers the bare ground under the pointer, though it takes no taps itself.</summary>
    public static List<Func<bool>> GroundCovers { get; } = [];

    /// <summary>The selected object, or null. Assigning it raises no event.</summary>
    public static IMapObject CurrentSelected
    {
        get => EngineObject.IsAlive(currentSelected) ? currentSelected : null;
        set => currentSelected = value;
    }

    public bool IsDragAvailable => dragEnabled && (dragUnlockCondition == null || dragUnlockCondition.IsUnlocked(false));

    /// <summary>Whether the pointer is over the selected object. One that is being placed can also be taken by the cells on which it stands.</summary>
    public static bool IsCursorOverSelection() => CurrentSelected is { } selected && (PointRayContainsObject(selected.gameObject)
        || (CurrentMode == MapControlMode.Drag && Instance[GameCamera.PointRaycast(PointerRay)] is { } node && node.Contains(selected, true)));

    static bool IsOwnGame => Player.Active != null && Player.Active.IsCurrent;

    /// <summary>Returns false when the target is already selected or the current selection cannot be cleared.</summary>
    public bool SelectMapObject(IMapObject target)
    {
        if (ReferenceEquals(target, CurrentSelected))
            return false;
        if (CurrentSelected != null)
        {
            DeselectCurrentMapObject(true);
            if (CurrentSelected != null)
                return ReferenceEquals(target, CurrentSelected);
        }
        currentSelected = target;
        if (target is IMapObjectSelectable selectable)
            selectable.Select();
        OnObjectSelect?.Invoke(target);
        return true;
    }

    /// <summary>Returns false when the selection stays. An object that is being dragged is placed first.</summary>
    public bool DeselectCurrentMapObject(bool forced)
    {
        var selected = CurrentSelected;
        if (selected == null)
            return true;
        var cancel = false;
        OnBeforeObjectDeselect?.Invoke(selected, ref cancel);
        if ((cancel && !forced) || !DragAccept(forced))
            return false;
        // The end of a drag may have taken the selection away already.
        if (!ReferenceEquals(currentSelected, selected))
            return true;
        if (selected is IMapObjectSelectable selectable)
            selectable.Deselect();
        if (ReferenceEquals(currentSelected, selected))
        {
            currentSelected = null;
            OnObjectDeselect?.Invoke(selected);
        }
        return true;
    }

    /// <summary>Deselects, unless the target belongs to the selected object.</summary>
    public void DeselectCurrentMapObject(Transform target, bool forced)
    {
        if (target == null || CurrentSelected is not { } selected || !target.IsChildOf(selected.transform))
            DeselectCurrentMapObject(forced);
    }

    /// <summary>Taps an object, or the nearest one above it that reacts to taps.</summary>
    public static void Tap(Transform target)
    {
        foreach (var clickable in NearestAbove<IClickable>(target))
            if (clickable is not IMapObject { IsClickable: false })
                clickable.OnTap();
    }

    bool CameraOnClickValidate()
    {
        // The second tap of a double tap keeps the pick of the first, unless the pointer has gone on to something else.
        if (!CheckForDoubleClicks() || !PointRayContainsObject(lastTarget))
            GetScreenPointObjectAuto();
        if (!IsOwnGame || CurrentMode != MapControlMode.Drag || !IsCursorOverSelection())
            return true;
        StartDrag(CurrentSelected, onDragConfirm, onDragCancel);
        return false;
    }

    void CameraOnClick(bool clicksAllowed)
    {
        var target = lastTarget == null ? null : lastTarget.Transform;
        if (!PressGuard.IsMeant(lastTarget, GameCamera.GetReceiver(target, false), lastTarget != null && lastTarget.Layer == LayersManager.clickerLayer))
            return;
        var isCovered = GroundCovers.Exists(static covers => covers());
        if (target == null && (PressGuard.ClosesHint || isCovered))
            return;
        OnClick?.Invoke(target, clicksAllowed);
        if (CurrentMode == MapControlMode.Drag)
        {
            if (deselectOnDragTap)
                DeselectCurrentMapObject(false);
            if (teleportOnTap)
                MoveToMousePoint();
            // Nothing else answers before it is put down, so the player must see it and the buttons above it.
            if (picksSeenThings)
                GameCamera.Instance.ShowWhole(DraggedObject, new(0.12f, 0.1f, 0.12f, 0.25f));
            return;
        }
        if (!GameCamera.CheckClickAllowed(ref target, false))
        {
            if (clicksAllowed && !isCovered)
                DeselectCurrentMapObject(target, true);
            return;
        }
        foreach (var mapObject in NearestAbove<IMapObject>(target))
            if (mapObject.IsClickable)
            {
                OnObjectClick?.Invoke(mapObject);
                SelectMapObject(mapObject);
            }
        Tap(target);
    }

    bool CameraOnClickBeginCharge()
    {
        if (!IsOwnGame || lastTarget == null || CurrentMode == MapControlMode.Drag)
            return false;
        // A long press on the selected object takes that object, even where a repeated press would pick the next one.
        var target = CurrentSelected is IMapObjectDraggable { Draggable: true } selected && IsCursorOverSelection()
            ? selected.transform : lastTarget.Transform;
        if (!GameCamera.CheckClickAllowed(ref target, true) || target.SceneObject.GetAbove<IClickChargeable>() is not { } chargeable)
            return false;
        if (chargeable is IMapObject mapObject)
        {
            if (!IsDragAvailable || mapObject is not IMapObjectDraggable { Draggable: true })
                return false;
            var isAllowed = true;
            IsDragAllowed?.Invoke(mapObject, ref isAllowed);
            if (!isAllowed)
                return false;
        }
        longPressTarget = chargeable;
        return true;
    }

    void CameraOnClickCharging(float progress)
    {
        const float shownFrom = 0.2f;
        if (progress < shownFrom || progressBubble == null || !EngineObject.IsAlive(longPressTarget))
            return;
        if (progressBubbleInstance == null)
        {
            var node = Bubbles.GetBubbleNode(longPressTarget.transform);
            if (node == null)
                return;
            progressBubbleInstance = node[LongPressBubble, bubblePriority, true].AddPrefab(progressBubble);
        }
        progressBubbleInstance.Set((progress - shownFrom) / (1 - shownFrom));
    }

    void CameraOnClickCharged()
    {
        if (EngineObject.IsAlive(longPressTarget))
            longPressTarget.OnTapCharged();
    }

    void CameraOnClickEndCharge()
    {
        if (progressBubbleInstance != null)
            Bubbles.Hide(progressBubbleInstance.Owner, 0);
        progressBubbleInstance = null;
        longPressTarget = null;
    }

    /// <summary>
    /// Searches from the target upwards, and returns the active components of type T on the first object that has any.
    /// </summary>
    static List<T> NearestAbove<T>(Transform target) where T : class
    {
        var found = new List<T>();
        for (; target != null && found.Count == 0; target = target.Parent)
        {
            target.SceneObject.GetAll(found);
            found.RemoveAll(static one => one is SceneComponent { IsActiveAndEnabled: false });
        }
        return found;
    }
}
