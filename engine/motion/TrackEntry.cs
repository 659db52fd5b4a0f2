/*
 * Places a clip on its timeline, taking the asset's length after loading if none is set.
 */
namespace Vantor.Engine;

/// <summary>A clip on its track.</summary>
public sealed class TrackEntry : IStored
{
    public string DisplayName = "";
    [Description("seconds from the start of the timeline")]
    public float Start;
    [Description("seconds; 0: as long as the clip itself")]
    public float Duration;
    [Description("seconds in which it blends in and out; overlapping clips blend without them")]
    public float BlendIn, BlendOut;
    public TrackClip? Asset;

    public float End => Start + Duration;

    void IStored.AfterLoaded()
    {
        // Start 2, Duration 0 and an asset of 3 seconds give End 5.
        if (Duration <= 0 && Asset != null)
            Duration = Asset.duration;
    }
}
