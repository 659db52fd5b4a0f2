using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>A button that also tells when it is pressed and when it is let go.</summary>
public class HoldableButton : Button
{
    public DesignerEvent onPress = new();

    [Description("also when it is switched off")]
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
