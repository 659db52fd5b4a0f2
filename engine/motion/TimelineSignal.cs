namespace Vantor.Engine;

/// <summary>A moment at which a timeline tells the components of its player's object something.</summary>
public sealed class TimelineSignal
{
    public float Time;
    public Signal? Signal;
}
