namespace Vantor.Engine;

/// <summary>A scene played by the clock: tracks side by side, each with clips that run one after the other or blend.</summary>
public sealed class Timeline : DataAsset
{
    /// <summary>Seconds; 0: until the last clip or signal.</summary>
    [Stored("Duration")] float duration = 0;
    public List<Track> Tracks = [];
    public List<TimelineSignal> Signals = [];

    public float Duration
    {
        get
        {
            if (duration > 0) return duration;
            float end = 0;
            foreach (var track in Tracks)
                foreach (var clip in track.Clips) end = Math.Max(end, clip.Start + clip.Duration);
            foreach (var signal in Signals) end = Math.Max(end, signal.Time);
            return end;
        }
    }
}
