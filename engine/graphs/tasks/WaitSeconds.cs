namespace Vantor.Engine;

/// <summary>Waits for some seconds of game time.</summary>
public sealed class WaitSeconds : GraphAction
{
    public GraphValue<float> Seconds = 1f;

    float endTime;

    protected override void OnExecute() => endTime = FrameTime.Now + Seconds.Value;

    protected override void OnUpdate()
    {
        if (FrameTime.Now >= endTime)
            End(true);
    }
}
