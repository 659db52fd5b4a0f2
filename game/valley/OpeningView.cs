namespace Vantor.Game;

/// <summary>Shows the whole valley for a moment, then glides down to where the player lives.</summary>
public sealed class OpeningView : SceneComponent
{
    [Stored] float pause = 0.5f;
    [Stored] GameCamera.ZoomLevel level = GameCamera.ZoomLevel.Normal;

    protected override void WhenStarted() => StartCoroutine(Glide());

    IEnumerator Glide()
    {
        var camera = GameCamera.Instance;
        camera.Zoom(GameCamera.ZoomLevel.Far, instant: true);
        yield return Yield.Seconds(pause);
        camera.Zoom(level);
        // From afar the border keeps the middle of the view elsewhere.
        while (camera.IsZooming && !Pointer.Held)
        {
            camera.ScrollTo(camera.SceneData.StartingPoint);
            yield return null;
        }
    }
}
