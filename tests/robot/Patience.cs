namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Notices what has stayed the same for too long. It knows things by their description, since a restart creates them anew.</summary>
sealed class Patience(int hours)
{
    readonly Dictionary<string, long> firstSeen = [];

    /// <summary>Takes note of what is there now, and returns those of the things that have been there for too long.</summary>
    public List<T> Stale<T>(List<T> things, Func<T, string> describe)
    {
        foreach (var gone in firstSeen.Keys.Except(things.Select(describe)).ToList())
            firstSeen.Remove(gone);
        things.ForEach(thing => firstSeen.TryAdd(describe(thing), Clocks.time));
        return things.FindAll(thing => Clocks.time - firstSeen[describe(thing)] > hours * 3600);
    }

    public void Forget() => firstSeen.Clear();
}
