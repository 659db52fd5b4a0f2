namespace Vantor.SDK;

/// <summary>
/// Makes the entries of a list appear one shortly after another. It goes in their template, next to the animators.
/// </summary>
public class GUIItemAnimDelay : SceneComponent
{
    [Description("the entry whose place counts; the nearest one above if not set")]
    public GUIItem Owner;

    [Description("multiplies the delay that follows from the entry's index")] public float Multiplier = 1;
    [Description("seconds that are added to every entry's delay")] public float AdditiveDelay;

    [Description("all in the entry if none is set")]
    public Animator[] Animators = [];

    /// <summary>Later entries follow more quickly. From the thirteenth on, all appear at once.</summary>
    public static float GetDelayForIndex(int _index)
    {
        float x = _index;
        return x * 0.12f + x * -0.02f * x * 0.5f;
    }

    protected override void WhenCreated()
    {
        if (Owner == null)
            Owner = SceneObject.GetAbove<GUIItem>(true);
        if (Animators.Length == 0)
            Animators = [.. Owner.SceneObject.GetAllBelow<Animator>(true)];
    }

    protected override void WhenEnabled() => StartCoroutine(AnimDelay());

    IEnumerator AnimDelay()
    {
        SetSpeed(0);
        yield return null;
        yield return Yield.Seconds(AdditiveDelay + Multiplier * GetDelayForIndex(Owner.index));
        SetSpeed(1);
    }

    void SetSpeed(float speed)
    {
        foreach (var animator in Animators)
            if (animator != null)
                animator.Speed = speed;
    }
}
