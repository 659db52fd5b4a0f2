namespace Vantor.Game;

/// <summary>Bubbles keep most of their size on the screen at any zoom. From afar that would bury a full farm, so this shrinks them there.</summary>
public sealed class SmallerBubblesFromAfar : SceneComponent
{
    [Stored, Description("the zoom at which they begin to shrink")]
    float fromZoom = 0.2f;

    [Stored, Description("the share of their size that is left at the farthest zoom")]
    float farthest = 0.62f;

    protected override void WhenEnabled() => Bubbles.ModifyBubbleScale += Shrink;

    protected override void WhenDisabled() => Bubbles.ModifyBubbleScale -= Shrink;

    void Shrink(ref float scale)
    {
        if (GameCamera.Instance != null)
            scale *= float.Lerp(1, farthest, Math.Clamp((GameCamera.Instance.zoom - fromZoom) / (1 - fromZoom), 0, 1));
    }
}
