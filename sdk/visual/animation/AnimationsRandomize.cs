namespace Vantor.SDK;

/// <summary>
/// Keeps identical objects out of sync: each starts at a random point of its animation, at a random speed. If designers list
/// none, all below this object are used.
/// </summary>
public class AnimationsRandomize : SceneComponent, ITemplateLoaded
{
    const float FadeTime = 0.1f;

    [Description("the lowest and the highest speed")]
    public Vector2 SpeedRange = Vector2.One;

    public Animator[] Animators = [];
    [Description("clip players that are randomised too")] public ClipPlayer[] Legacy = [];

    float RandomSpeed => float.Lerp(SpeedRange.X, SpeedRange.Y, Dice.Value);

    protected override void WhenEnabled()
    {
        foreach (var animator in Animators)
        {
            animator.Play(animator.Current().Hash, 0, Dice.Value);
            animator.Speed = RandomSpeed;
        }
        foreach (var player in Legacy)
        {
            player.CrossFade(null, FadeTime);
            var clip = player.Default != null ? player.Default : player.Clips.First();
            if (clip != null)
                player.Time = clip.Length * Dice.Value;
            player.Speed = RandomSpeed;
        }
    }

    void ITemplateLoaded.TemplateLoaded()
    {
        if (Animators.Length > 0 || Legacy.Length > 0)
            return;
        Animators = [.. SceneObject.GetAllBelow<Animator>(true)];
        Legacy = [.. SceneObject.GetAllBelow<ClipPlayer>(true)];
    }
}
