/*
 * Stores the local position, scale and rotation once, when the component is created, and writes
 * the chosen ones back each time it is enabled.
 */
namespace Vantor.SDK;

/// <summary>Resets its object to its initial position whenever it is shown again.</summary>
public class TransformResetter : SceneComponent
{
    public bool ResetPosition, ResetRotation, ResetScale;

    Vector3 startPosition, startScale;
    Quaternion startRotation;

    protected override void WhenCreated() =>
        (startPosition, startScale, startRotation) = (Transform.LocalPosition, Transform.LocalScale, Transform.LocalRotation);

    /// <summary>
    /// WhenCreated must have run first, or unset values would be written.
    /// </summary>
    protected override void WhenEnabled()
    {
        if (ResetPosition)
            Transform.LocalPosition = startPosition;
        if (ResetRotation)
            Transform.LocalRotation = startRotation;
        if (ResetScale)
            Transform.LocalScale = startScale;
    }
}
