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

    /// <summary>Gives a sign its size. A mirrored object does not mirror its signs.</summary>
    internal static void Apply(Transform sign, float size)
    {
        var mirror = sign.Parent is { } parent ? parent.WorldScale : Vector3.One;
        var scale = size * new Vector3(mirror.X < 0 ? -1 : 1, mirror.Y < 0 ? -1 : 1, mirror.Z < 0 ? -1 : 1);
        if (scale != sign.LocalScale)
            sign.LocalScale = scale;
    }

    void Follow()
    {
        var wanted = Math.Max(least, Bubbles.GetBubblesScale());
        if (wanted == size && !Transform.Changed)
            return;
        Apply(Transform, size = wanted);
        Transform.Changed = false;
    }
}
