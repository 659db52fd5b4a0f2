namespace Vantor.Game;

/// <summary>Draws the mouse pointer in place of the system's. Its object is anchored to the bottom left of a canvas that lies above all others.</summary>
public class CustomCursor : SceneComponent
{
    [Description("mode 0 while the button is up, mode 1 while it is held")]
    public ModeSwitcher Modes;

    RectTransform trans;
    Canvas canvas;

    protected override void WhenCreated() => (trans, canvas) = ((RectTransform)Transform, SceneObject.GetAbove<Canvas>());

    protected override void WhenEnabled() => App.Window.ShowsPointer = false;

    protected override void WhenDisabled() => App.Window.ShowsPointer = true;

    protected override void EveryFrame()
    {
        var mode = Pointer.Held ? 1 : 0;
        if (Modes.Mode != mode)
            Modes.Mode = mode;
        var position = Pointer.Position / canvas.Scale;
        if (trans.AnchoredPosition != position)
            trans.AnchoredPosition = position;
    }
}
