namespace Vantor.Engine;

/// <summary>Turns presses on its object, and on pictures below that no other one takes, into clicks.</summary>
public class Button : SceneComponent, IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Raised by a click. Handlers may close the window or rebuild the list that the button is in.</summary>
    public DesignerEvent Clicks = new();

    /// <summary>Takes clicks; one that does not still keeps them from what lies behind.</summary>
    [field: Stored] public bool Interactable { get; set; } = true;

    public virtual void OnPointerDown(PointerEvent e) { }
    public virtual void OnPointerUp(PointerEvent e) { }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (Interactable && !e.Dragging && IsActiveAndEnabled) Clicks.Invoke();
    }
}
