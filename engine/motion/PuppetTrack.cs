/*
 * Advances the current clip's clock, writes the sampled pose, raises the events just passed and
 * then moves on to a waiting entry. Play empties the queue and begins at once, while Queue begins
 * at once only if the track has never played.
 */
namespace Vantor.Engine;

/// <summary>One track of a puppet: a queue of clips that play one after another.</summary>
sealed class PuppetTrack(Puppet puppet)
{
    readonly Pose pose = new(puppet.SceneObject);
    readonly Queue<PuppetEntry> waiting = new();

    public PuppetEntry? Current { get; private set; }

    public void Play(PuppetEntry entry)
    {
        waiting.Clear();
        Begin(entry);
    }

    public void Queue(PuppetEntry entry)
    {
        if (Current == null)
            Begin(entry);
        else
            waiting.Enqueue(entry);
    }

    public void Step(float delta)
    {
        if (Current is not { } entry)
            return;
        double before = entry.ExactTime;
        entry.ExactTime += delta;
        Show();
        foreach (var one in entry.Clip.Events)
        {
            // Starts at the loop that held the previous time. With a length of 2, a step from 1.9
            // to 2.2 tries an event at 0.1 as 0.1 and 2.1, and raises only the second.
            double round = entry.Loop ? Math.Floor(before / entry.End) * entry.End : 0;
            for (double at = one.Time + round; at <= entry.ExactTime; at += entry.End)
            {
                if (at > before || (before == 0 && at == 0))
                    puppet.Raise(entry, one);
                if (!entry.Loop)
                    break;
            }
        }
        // A looping clip finishes its current loop first.
        double roundEnd = entry.Loop && entry.End > 0 ? (Math.Floor(before / entry.End) + 1) * entry.End : entry.End;
        // An event handler may have called Play, and then the new entry must not be replaced here.
        if (waiting.TryPeek(out var next) && Current == entry && entry.ExactTime >= (next.Delay > 0 ? next.Delay : roundEnd))
            Begin(waiting.Dequeue());
    }

    void Begin(PuppetEntry entry)
    {
        // The old pose must be held before Show samples the new clip over it.
        pose.Hold(entry.Clip);
        Current = entry;
        Show();
    }

    void Show()
    {
        var entry = Current!;
        pose.Sample(entry.Clip, (float)(entry.Loop ? entry.ExactTime % entry.End : entry.ExactTime));
        if (entry.Time < entry.MixDuration)
            pose.Fade(entry.Time / entry.MixDuration);
        pose.Write();
    }
}
