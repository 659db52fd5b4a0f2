/*
 * Remembers the original parent and the local position under it, moves the object to the new
 * parent without shifting it, and then removes the component unless Track has to run. Track
 * carries over the position only, not the rotation.
 */
namespace Vantor.SDK;

/// <summary>Moves its object to another parent when it is created, and can keep it following the original parent.</summary>
public class TransformReparent : SceneComponent
{
    public Transform NewParent;

    [Description("keeps following the original parent")]
    public bool TrackPosition;

    Transform originalParent;
    Vector3 originalPosition;

    protected override void WhenCreated()
    {
        originalParent = Transform.Parent;
        if (NewParent == null || NewParent == originalParent)
        {
            Destroy(this);
            return;
        }
        // Read before SetParent, which changes the local position.
        originalPosition = Transform.LocalPosition;
        Transform.SetParent(NewParent, true);
        if (TrackPosition && originalParent != null)
            StartCoroutine(Track());
        else
            Destroy(this);
    }

    IEnumerator Track()
    {
        while (originalParent != null)
        {
            yield return Yield.FrameEnd;
            // The parent may have been destroyed during the wait.
            if (originalParent != null)
                Transform.Position = originalParent.ToWorld(originalPosition);
        }
    }
}
