namespace Vantor.Game;

/// <summary>An icon that follows the pointer and goes back to its place when it is released.</summary>
public class DraggableIcon : SceneComponent, IDrag, IEndDrag
{
    /// <summary>In screen pixels. It grows with the interface in a larger window.</summary>
    const float LeastDistance = 64;

    [Stored] Image image;

    /// <summary>Raised with true when the drag was too short to count.</summary>
    public event Action<bool> OnDragEnd;

    public event Action OnDragInProcess;

    public void Init(Sprite sprite)
    {
        image.Sprite = sprite;
        image.Transform.LocalPosition = Vector3.Zero;
    }

    public void OnDrag(PointerEvent e)
    {
        var canvas = GUIManager.Canvas;
        if (RectTransform.ScreenToLocal(canvas.Area, e.Position, canvas.WorldCamera, out var point))
            image.Transform.Position = canvas.Area.ToWorld(new Vector3(point, 0));
        OnDragInProcess.Execute();
    }

    public void OnEndDrag(PointerEvent e)
    {
        image.Transform.LocalPosition = Vector3.Zero;
        var scale = Math.Max(1, GameLoop.ScreenSize.Y / GUIManager.RectTransform.Size.Y);
        OnDragEnd.Execute(e == null || Vector2.Distance(e.Position, e.PressPosition) < LeastDistance * scale);
    }
}
