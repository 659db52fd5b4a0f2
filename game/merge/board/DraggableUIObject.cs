namespace Vantor.Game;

/// <summary>Turns the pointer events on an object into taps and drags, and lets the object follow the pointer.</summary>
public class DraggableUIObject : SceneComponent, IPointerClick, IBeginDrag, IDrag, IEndDrag
{
    [Description("the area in which the pointer is measured; left out, the canvas")] public RectTransform DragParent;
    [Stored, Description("what follows the pointer")] Transform draggableTransform;

    public event Action OnClick, OnDragBegin, OnDragEnd, OnDragInProcess;

    public Transform DraggableTransform => draggableTransform;
    public bool AutoDragTransform { get; set; } = true;
    public bool IsDrag { get; private set; }

    /// <summary>True when the last drag ended while the player was not allowed to drop anything.</summary>
    public bool WasCancelled { get; private set; }

    bool IsAllowed
    {
        get
        {
            var target = Transform;
            return GameCamera.CheckClickAllowed(ref target, true);
        }
    }

    /// <summary>Forgets a running drag without an event. The rest of that drag is ignored.</summary>
    public void DeInit() => IsDrag = false;

    public void OnPointerClick(PointerEvent eventData)
    {
        if (!GameCamera.GotRestictions(SceneObject) && !eventData.Dragging && eventData.Entered != null && eventData.Pressed != null
            && eventData.Entered.Transform.IsChildOf(eventData.Pressed.Transform))
            OnClick?.Invoke();
    }

    public void OnBeginDrag(PointerEvent eventData)
    {
        if (!IsAllowed)
            return;
        IsDrag = true;
        Transform.MoveToLast();
        OnDragBegin?.Invoke();
    }

    public void OnDrag(PointerEvent eventData)
    {
        if (!IsDrag || !IsAllowed)
            return;
        var area = DragParent != null ? DragParent : GUIManager.RectTransform;
        if (AutoDragTransform && RectTransform.ScreenToLocal(area, eventData.Position, GUIManager.Canvas.ViewCamera, out var local))
            draggableTransform.Position = area.ToWorld(new Vector3(local, 0));
        OnDragInProcess?.Invoke();
    }

    public void OnEndDrag(PointerEvent eventData)
    {
        if (!IsDrag)
            return;
        // A quick hand moves and lets go within one frame.
        OnDrag(eventData);
        WasCancelled = !IsAllowed;
        IsDrag = false;
        OnDragEnd?.Invoke();
    }
}
