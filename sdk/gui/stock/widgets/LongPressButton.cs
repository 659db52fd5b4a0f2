namespace Vantor.SDK;

/// <summary>A button that reports the moment at which it is pressed, and whether it is still held.</summary>
public class LongPressButton : Button
{
    bool isHeld;

    public event Action OnPressed;

    public bool IsPressed => isHeld && Interactable;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        isHeld = true;
        OnPressed?.Invoke();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        isHeld = false;
    }

    protected override void WhenDisabled() => isHeld = false;
}
