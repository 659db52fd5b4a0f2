/*
 * Records the effect's original scales, emission rate and gravity at creation, then has Apply
 * derive the current ones from them, at once and after each resize. As Apply starts from the
 * recorded values and not the current ones, repeated resizes do not add up.
 */
namespace Vantor.SDK;

/// <summary>Keeps an effect as large as the rectangle that it fills.</summary>
public class ParticlesUIScaler : SceneComponent
{
    [Stored, Description("the rectangle to follow; its own if not set")]
    RectTransform ownerRectangle;

    [Stored, Description("the first one below if not set")]
    Particles system;

    [Stored, Description("the rectangle's size for which the effect was made")]
    Vector2 referenceSize = Vector2.One;

    [Stored, Description("particles start from all over the rectangle")]
    bool scaleShape = true;

    [Stored, Description("a larger rectangle gets more of them")]
    bool scaleEmission;

    [Stored, Description("one more factor, for the effect as a whole")]
    float runtimeScale = 1;

    bool isInitialized;
    Vector3 initialSystemScale, initialTransformScale;
    float initialSystemEmission;
    ParticleValue initialGravity;

    protected override void WhenCreated()
    {
        if (ownerRectangle == null)
            ownerRectangle = (RectTransform)Transform;
        if (system == null)
            system = SceneObject.GetBelow<Particles>(true);
        // The originals must be read before Apply overwrites them. The flag keeps a resize that
        // comes before creation from applying unset values.
        isInitialized = true;
        (initialTransformScale, initialSystemScale) = (Transform.LocalScale, system.ShapeScale);
        (initialSystemEmission, initialGravity) = (system.Rate, system.Gravity);
        Apply();
    }

    protected override void WhenResized()
    {
        if (isInitialized)
            Apply();
    }

    void Apply()
    {
        // A 200 by 100 rectangle with a reference of 100 by 100 gives (2, 1), so neither part of
        // the reference size may be 0.
        var scale = ownerRectangle.Size / referenceSize;
        // The transform and gravity follow only runtimeScale, not the rectangle.
        Transform.LocalScale = initialTransformScale * runtimeScale;
        system.Gravity = initialGravity * runtimeScale;
        if (scaleShape)
            system.ShapeScale = new(scale.X * initialSystemScale.X, scale.Y * initialSystemScale.Y, 1);
        // The larger ratio counts, so (2, 1) doubles the rate.
        if (scaleEmission)
            system.Rate = Math.Max(scale.X, scale.Y) * initialSystemEmission;
    }
}
