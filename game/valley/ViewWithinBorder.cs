namespace Vantor.Game;

/// <summary>Shrinks the camera's range of zoom in a window so wide that the farthest view would show the end of the world.</summary>
[Needs(typeof(GameCamera)), UpdateOrder(GameCamera.ExecutionOrder + 2)]
public sealed class ViewWithinBorder : SceneComponent
{
    [Stored] GameCameraBorder border;

    [Stored, Description("half the height of the closest and of the farthest view, in a window that is wider than high, and in one that is not")]
    Vector2 landscape = new(2.4f, 11), portrait = new(3.6f, 13);

    float aspect;

    protected override void EveryFrame()
    {
        if (GameCamera.Camera == null || GameCamera.Camera.Aspect == aspect)
            return;
        aspect = GameCamera.Camera.Aspect;
        var range = GUIManager.IsLandscape ? landscape : portrait;
        var farthest = MathF.Min(range.Y, (border.Size.X / 2 - border.SoftBorder.X) / aspect);
        var camera = SceneObject.Get<GameCamera>();
        camera.SetZoomMinMax(MathF.Min(range.X, farthest / 2), farthest);
        camera.SetZoom(camera.zoom);
    }
}
