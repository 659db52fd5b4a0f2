namespace Vantor.Engine;

/// <summary>A clip on its track.</summary>
public sealed class TrackEntry : IStored
{
    public string DisplayName = "";
    /// <summary>Seconds from the start of the timeline.</summary>
    public float Start;
    /// <summary>Seconds; 0: as long as the clip itself.</summary>
    public float Duration;
    /// <summary>Seconds in which it gains and loses its weight. Clips that overlap blend without them.</summary>
    public float BlendIn, BlendOut;
    public TrackClip? Asset;

    public float End => Start + Duration;

    void IStored.BeforeStored() { }

    void IStored.AfterLoaded()
    {
        if (Duration <= 0 && Asset != null) Duration = Asset.duration;
    }
}
