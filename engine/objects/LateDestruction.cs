namespace Vantor.Engine;

/// <summary>Holds the objects to be destroyed at the end of this or a later frame.</summary>
static class LateDestruction
{
    static readonly List<(EngineObject Thing, double Due)> waiting = [];

    public static void Add(EngineObject thing, float delay)
    {
        if (delay <= 0)
        {
            if (thing.Life != Lifetime.Alive)
                return;
            thing.Life = Lifetime.Doomed;
        }
        waiting.Add((thing, delay <= 0 ? double.NegativeInfinity : FrameTime.ExactNow + delay));
    }

    /// <summary>Destroys all objects that are due, including those that their callbacks add.</summary>
    public static void Run()
    {
        if (waiting.Count == 0)
            return;
        int kept = 0;
        for (int i = 0; i < waiting.Count; i++)
        {
            var entry = waiting[i];
            if (entry.Due <= FrameTime.ExactNow)
                EngineObject.DestroyNow(entry.Thing);
            else if (entry.Thing != null)
                waiting[kept++] = entry;
        }
        waiting.RemoveRange(kept, waiting.Count - kept);
    }
}
