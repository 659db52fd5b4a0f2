namespace Vantor.Game;

/// <summary>Shows the whole valley for a moment, then glides down to where the player lives.</summary>
public sealed class OpeningView : SceneComponent
{
    [Stored] float pause = 0.5f;
    [Stored] GameCamera.ZoomLevel level = GameCamera.ZoomLevel.Normal;

    protected override void WhenStarted() => StartCoroutine(Glide());

    IEnumerator Glide()
    {
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Far, instant: true);
        yield return Yield.Seconds(pause);
        GameCamera.Instance.Zoom(level);
    }
}
