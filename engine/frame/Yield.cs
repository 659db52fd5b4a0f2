namespace Vantor.Engine;

/// <summary>What a coroutine can wait for. Null and all unknown values wait for the next frame.</summary>
public static class Yield
{
    /// <summary>Until the frame was drawn; what moves then is seen in the next one.</summary>
    public static readonly object FrameEnd = new();

    /// <summary>Until the components have had their fixed step, this one or the next.</summary>
    public static readonly object Step = new();

    /// <summary>Scaled seconds, at least one frame.</summary>
    public static object Seconds(float seconds) => new SecondsWait(seconds, false);

    /// <summary>Seconds as the player feels them, at least one frame.</summary>
    public static object RealSeconds(float seconds) => new SecondsWait(seconds, true);

    /// <summary>Until a condition holds, tested once a frame.</summary>
    public static object Until(Func<bool> condition) => new ConditionWait(condition);

    internal sealed record SecondsWait(float Seconds, bool Real);

    internal sealed class ConditionWait(Func<bool> condition) : CustomWait
    {
        public override bool keepWaiting => !condition();
    }
}
