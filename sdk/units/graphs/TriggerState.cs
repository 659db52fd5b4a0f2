namespace Vantor.SDK;

/// <summary>Plays an animation state on a unit, and perhaps waits for it.</summary>
public class TriggerState : GraphAction<Unit>
{
    /// <summary>A state that has not begun after so many seconds is not waited for.</summary>
    const float Timeout = 0.5f;

    public GraphValue<string> AnimationName = "Hello";

    [Description("how many cycles of the animation to wait for")]
    public float WaitNormalized;

    public override string info => $"TriggerState {AnimationName}";

    internal static IEnumerator Play(Unit unit, string animation, float waitNormalized)
    {
        var hash = Maths.Hash(animation ?? "");
        unit.Appearance?.TriggerState(hash, true);
        for (var waited = 0f; waitNormalized > 0 && waited < Timeout && unit != null && unit.Appearance != null; waited += FrameTime.Delta)
        {
            unit.Appearance.GetStateInfo(out var active, out var time, out var length);
            if (active == hash)
            {
                yield return Yield.Seconds(length * waitNormalized - time);
                yield break;
            }
            yield return null;
        }
    }

    protected override void OnExecute() => StartCoroutine(PlayAndEnd());

    IEnumerator PlayAndEnd()
    {
        yield return Play(agent, AnimationName.Value, WaitNormalized);
        End(true);
    }
}
