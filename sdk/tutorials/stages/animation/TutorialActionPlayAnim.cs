/*
 * Hashes the name once, applies it to each target animator as UsageMode demands, and completes at
 * once without waiting for the animation to end.
 */
namespace Vantor.SDK;

/// <summary>Plays a state, or sets a parameter, on the animators of the targets.</summary>
public class TutorialActionPlayAnim : TutorialAction
{
    public enum Mode
    {
        Animation = 0,
        Trigger = 1,
        Bool = 2,
        Float = 3,
    }

    [Description("the name of the state or parameter")]
    public string AnimationName = "idle";

    /// <summary>
    /// Left unset this is Animation, the member with the value 0, so AnimationName is then taken as
    /// a state.
    /// </summary>
    [Description("whether it plays an animation or sets a parameter of the animator")] public Mode UsageMode;

    [Description("the value in the mode Bool")]
    public bool IsEnabled = true;

    [Description("the value in the mode Float")]
    public float Value;

    /// <summary>
    /// Only the mode Animation looks first whether the name exists, and only on layer 0. An
    /// animator without that state is left as it was, with a warning, and the others still play.
    /// </summary>
    protected override void Begin()
    {
        var hash = Maths.Hash(AnimationName);
        foreach (var animator in this.TargetAnimators())
            if (UsageMode == Mode.Trigger)
                animator.SetTrigger(hash);
            else if (UsageMode == Mode.Bool)
                animator.SetBool(hash, IsEnabled);
            else if (UsageMode == Mode.Float)
                animator.SetFloat(hash, Value);
            else if (animator.HasState(0, hash))
                animator.Play(hash, 0);
            else
                EngineLog.Warning($"Object {animator.ObjectName} does not have animaion with name {AnimationName}", this);
        Complete();
    }

    protected override string Autoname() => "PlayAnim: " + AnimationName;
}
