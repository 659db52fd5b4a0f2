namespace Vantor.Engine;

/// <summary>What a coroutine can wait for. Null and all unknown values wait for the next frame.</summary>
public static class Yield
{
    /// <summary>Waits until the frame has been drawn. Changes made then are visible in the next frame.</summary>
    public static readonly object FrameEnd = new();

    /// <summary>Waits until the components have run their current or next fixed step.</summary>
    public static readonly object Step = new();

    /// <summary>Waits for scaled seconds, and at least one frame.</summary>
    public static object Seconds(float seconds) => new SecondsWait(seconds, false);

    /// <summary>Waits for unscaled seconds, and at least one frame.</summary>
    public static object RealSeconds(float seconds) => new SecondsWait(seconds, true);

    /// <summary>Waits until a condition is true. It is tested once per frame.</summary>
    public static object Until(Func<bool> condition) => new ConditionWait(condition);

    internal sealed record SecondsWait(float Seconds, bool Real);

    internal sealed class ConditionWait(Func<bool> condition) : CustomWait
    {
        public override bool keepWaiting => !condition();
    }
}
