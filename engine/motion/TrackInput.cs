namespace Vantor.Engine;

/// <summary>The run-time state of one clip of a track.</summary>
public sealed class TrackInput(TrackEntry entry, TrackBehaviour behaviour)
{
    public TrackEntry Entry { get; } = entry;
    public TrackBehaviour Behaviour { get; } = behaviour;

    /// <summary>Its current blend weight, from 0 to 1.</summary>
    public float Weight { get; internal set; }

    internal bool IsPlaying;
}
