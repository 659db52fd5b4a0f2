/*
 * Stores the tracks and signals that a TimelinePlayer runs, and works out the length anew at each
 * read if none is set.
 */
namespace Vantor.Engine;

/// <summary>A cutscene: parallel tracks, each with clips that run one after another or blend.</summary>
public sealed class Timeline : DataAsset
{
    [Stored("Duration"), Description("in seconds; with 0 it lasts until the last clip or signal")] float duration = 0;
    public List<Track> Tracks = [];
    public List<TimelineSignal> Signals = [];

    public float Duration
    {
        get
        {
            // A set length wins even if clips run longer. Otherwise a clip from 1 to 3 and a
            // signal at 4 give 4.
            if (duration > 0)
                return duration;
            float end = 0;
            foreach (var track in Tracks)
                foreach (var clip in track.Clips)
                    end = Math.Max(end, clip.Start + clip.Duration);
            foreach (var signal in Signals)
                end = Math.Max(end, signal.Time);
            return end;
        }
    }
}
