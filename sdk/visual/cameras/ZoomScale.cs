namespace Vantor.SDK;

/// <summary>Changes the size of its object with the zoom, so that what stands on it can also be read from afar.</summary>
public class ZoomScale : SceneComponent
{
    [Stored, Description("the scale by the zoom, from 0 (closest) to 1 (farthest)")]
    Curve scale = Curve.Constant(1);

    protected override void WhenEnabled()
    {
        if (GameCamera.Instance != null)
            Fit(GameCamera.Instance.zoom);
        GameCamera.OnZoom += Fit;
    }

    protected override void WhenDisabled() => GameCamera.OnZoom -= Fit;

    void Fit(float zoom) => Transform.LocalScale = new(scale.Evaluate(zoom));
}
