namespace Vantor.Game;

/// <summary>The trigger of the pet's animator for a kind of need.</summary>
public class MetricsAnimation
{
    [Stored] MetricType name;
    [Stored] string animation = "";

    public MetricType Name => name;
    public string Animation => animation;
}
