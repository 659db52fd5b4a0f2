namespace Vantor.SDK;

/// <summary>A button that also raises events when it is pressed and released.</summary>
public class HoldableButton : Button
{
    public DesignerEvent onPress = new();

    [Description("also called when the button is disabled")]
    public DesignerEvent onRelease = new();

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        onPress.Invoke();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        onRelease.Invoke();
    }

    protected override void WhenDisabled() => onRelease.Invoke();
}
