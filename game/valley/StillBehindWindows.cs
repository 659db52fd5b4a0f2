namespace Vantor.Game;

/// <summary>Lets the picture of the world stand still while this dark background of the windows lies over it.</summary>
[Needs(typeof(ShowHidePanel))]
public sealed class StillBehindWindows : SceneComponent
{
    ShowHidePanel panel;

    protected override void WhenCreated() => panel = SceneObject.Get<ShowHidePanel>();

    protected override void AfterFrame() => SetStill(panel.IsFullyShown);

    protected override void WhenDisabled() => SetStill(false);

    static void SetStill(bool isStill)
    {
        if (GameCamera.Instance != null && GameCamera.Camera != null)
            GameCamera.Camera.MayStandStill = isStill;
    }
}
