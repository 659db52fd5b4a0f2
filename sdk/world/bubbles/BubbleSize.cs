namespace Vantor.SDK;

/// <summary>Gives a sign that belongs to no <see cref="BubbleGroup"/> the size of the bubbles.</summary>
public class BubbleSize : SceneComponent
{
    [Stored, Description("it never becomes smaller than this, however near the camera is")]
    float least;

    float size;

    protected override void WhenEnabled()
    {
        GameCamera.OnCameraUpdate += Follow;
        Follow();
    }

    protected override void WhenDisabled() => GameCamera.OnCameraUpdate -= Follow;

    void Follow()
    {
        var wanted = Math.Max(least, Bubbles.GetBubblesScale());
        if (wanted != size)
            Transform.LocalScale = new Vector3(size = wanted);
    }
}
