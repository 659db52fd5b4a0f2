namespace Vantor.SDK;

/// <summary>Pops an appearance in and shrinks it away, each in half a second.</summary>
public class EventAppearancePop : EventAppearance.IAnimation
{
    const float Speed = 2;

    Coroutine routine;

    public EventAppearance Owner { get; set; }

    /// <summary>Returns -1 for each axis on which the object is mirrored, and 1 for the others.</summary>
    public static Vector3 GetSigns(Transform transform)
    {
        var scale = transform.LocalScale;
        return new Vector3(scale.X < 0 ? -1 : 1, scale.Y < 0 ? -1 : 1, scale.Z < 0 ? -1 : 1);
    }

    public void SetVisible(bool isVisible)
    {
        Owner.SceneObject.SetActive(true);
        Owner.StartCoroutine(Animate(isVisible), ref routine);
    }

    public void OnDisable() => Owner.Transform.LocalScale = Vector3.One;

    IEnumerator Animate(bool isVisible)
    {
        var transform = Owner.Transform;
        var signs = GetSigns(transform);
        for (var progress = 0f; progress < 1;)
        {
            progress = Math.Min(1, progress + Speed * FrameTime.Delta);
            transform.LocalScale = signs * (isVisible ? Easing.easeOutBack(0, 1, progress) : Easing.easeInQuart(0, 1, 1 - progress));
            yield return null;
        }
        transform.LocalScale = signs * (isVisible ? 1 : 0);
        routine = null;
        if (!isVisible)
            Owner.SceneObject.SetActive(false);
    }
}
