namespace Vantor.SDK;

/// <summary>Gives a sign that belongs to no <see cref="BubbleGroup"/> the size of the bubbles.</summary>
public class BubbleSize : SceneComponent
{
    float size;

    protected override void WhenEnabled()
    {
        GameCamera.OnCameraUpdate += Follow;
        Follow();
    }

    protected override void WhenDisabled() => GameCamera.OnCameraUpdate -= Follow;

    void Follow()
    {
        var wanted = Bubbles.GetBubblesScale();
        if (wanted != size)
            Transform.LocalScale = new Vector3(size = wanted);
    }
}
