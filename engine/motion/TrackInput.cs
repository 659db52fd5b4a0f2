namespace Vantor.Engine;

/// <summary>One clip of a track at work.</summary>
public sealed class TrackInput(TrackEntry entry, TrackBehaviour behaviour)
{
    public TrackEntry Entry { get; } = entry;
    public TrackBehaviour Behaviour { get; } = behaviour;

    /// <summary>Its share at this moment, 0 to 1.</summary>
    public float Weight { get; internal set; }

    internal bool IsPlaying;
}
