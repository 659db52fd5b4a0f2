/*
 * Switches the GameCamera on the same object between two sets of zoom limits. ChangeResolution
 * does the work, once on creation and then whenever GUIManager reports new dimensions, and applied
 * holds the orientation last handled so that a mere resize changes nothing. The update order
 * places this after GameCamera, whose methods it calls as early as WhenCreated.
 */
namespace Vantor.SDK;

/// <summary>Gives the game's camera other limits while the screen is in portrait orientation.</summary>
[Needs(typeof(GameCamera)), UpdateOrder(GameCamera.ExecutionOrder + 1)]
public class CameraForPortrait : SceneComponent
{
    [Stored] float minZoomForPortrait, maxZoomForPortrait;
    [Stored, Description("the zoom level Close in portrait orientation")] float ZoomClosePortrait;
    [Stored] float minZoomForLandscape, maxZoomForLandscape;
    [Stored, Description("the zoom level Close in landscape orientation")] float ZoomCloselandscape;
    /// <summary>
    /// Null until the first change, and null equals neither true nor false, so the first call on an
    /// active object goes through.
    /// </summary>
    bool? applied;

    protected override void WhenCreated()
    {
        GUIManager.OnDimentionChangeGlobal += ChangeResolution;
        ChangeResolution();
    }

    protected override void WhenDestroyed() => GUIManager.OnDimentionChangeGlobal -= ChangeResolution;

    void ChangeResolution()
    {
        var isLandscape = GUIManager.IsLandscape;
        // Resizing the window must not reset the player's view.
        if (!SceneObject.ActiveSelf || applied == isLandscape)
            return;
        applied = isLandscape;
        var camera = SceneObject.Get<GameCamera>();
        if (isLandscape)
            camera.SetZoomMinMax(minZoomForLandscape, maxZoomForLandscape);
        else
            camera.SetZoomMinMax(minZoomForPortrait, maxZoomForPortrait);
        camera.Zoom(GameCamera.ZoomLevel.Far, true);
        camera.SetZoomValue(GameCamera.ZoomLevel.Close, isLandscape ? ZoomCloselandscape : ZoomClosePortrait);
    }
}
