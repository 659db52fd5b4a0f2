/*
 * Turns the wait into an end time once at the start, so zero seconds end within the same Run call.
 */
namespace Vantor.Engine;

/// <summary>Waits for some seconds of game time.</summary>
public sealed class WaitSeconds : GraphAction
{
    public GraphValue<float> Seconds = 1f;

    double endTime;

    protected override void OnExecute() => endTime = FrameTime.ExactNow + Seconds.Value;

    protected override void OnUpdate()
    {
        if (FrameTime.ExactNow >= endTime)
            End(true);
    }
}
