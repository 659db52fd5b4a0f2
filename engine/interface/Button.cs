namespace Vantor.Engine;

/// <summary>Turns presses on its object, and on child pictures that no other handler takes, into clicks.</summary>
public class Button : SceneComponent, IPointerDown, IPointerUp, IPointerClick
{
    [Description("raised by a click. Handlers may close the window or rebuild the list that the button is in")]
    public DesignerEvent Clicks = new();

    [field: Stored, Description("whether it accepts clicks; if not, it still blocks them from what lies behind it")]
    public bool Interactable { get; set; } = true;

    public virtual void OnPointerDown(PointerEvent e) { }
    public virtual void OnPointerUp(PointerEvent e) { }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (Interactable && !e.Dragging && IsActiveAndEnabled)
            Clicks.Invoke();
    }
}
