namespace Vantor.Game;

/// <summary>Shows the whole valley for a moment, then glides down to where the player lives.</summary>
public sealed class OpeningView : SceneComponent
{
    [Stored, Description("seconds for which the whole valley is shown")] float pause = 0.5f;

    [Stored, Description("the zoom at which the glide ends")] float zoom = 0.42f;

    /// <summary>A narrow window zooms out until it shows a stretch of this width, which is that of the yard.</summary>
    [Stored] float leastWidth = 15.5f;

    float HomeZoom => MathF.Max(zoom, GameCamera.Instance.ZoomResultToZoom(leastWidth / 2 / GameCamera.Camera.Aspect));

    /// <summary>A player who comes home from another scene sees the passage at once.</summary>
    protected override void WhenStarted()
    {
        if (PlayerSceneManager.IsMainScene(SceneObject.Scene) && PlayerSceneManager.PreviousScene is { } left
            && SceneConnectionData.GetConnections(left) is [var passage, ..])
        {
            GameCamera.Instance.Zoom(HomeZoom, instant: true);
            GameCamera.Instance.ShowInstant(passage.Transform.Position);
        }
        else
            StartCoroutine(Glide());
    }

    IEnumerator Glide()
    {
        var camera = GameCamera.Instance;
        camera.Zoom(GameCamera.ZoomLevel.Far, instant: true);
        // A lesson that shows something meanwhile decides where the view goes.
        var isShown = false;
        for (var end = FrameTime.ExactNow + pause; FrameTime.ExactNow < end; isShown |= camera.IsShowing)
            yield return null;
        camera.Zoom(HomeZoom);
        // When zoomed far out, the border pushes the centre of the view aside.
        while (camera.IsZooming && !Pointer.Held && !isShown && !camera.IsShowing)
        {
            camera.ScrollTo(camera.SceneData.StartingPoint);
            yield return null;
        }
    }
}
