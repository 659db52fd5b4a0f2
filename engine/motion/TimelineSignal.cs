namespace Vantor.Engine;

/// <summary>A time at which a timeline sends a signal to the components of its player's object.</summary>
public sealed class TimelineSignal
{
    public float Time;
    public Signal? Signal;
}
