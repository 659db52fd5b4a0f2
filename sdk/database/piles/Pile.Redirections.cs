namespace Vantor.SDK;

// Redirections from old keys to new ones.
public partial class Pile
{
    static readonly Dictionary<string, string> Redirections = [];

    // The entries whose keys are redirected to others.
    static readonly Dictionary<string, PileEntry> OriginalEntries = [];

    // The keys that each owner added. Owners are compared by reference.
    static readonly Dictionary<object, List<string>> Key2Redirections = new(ReferenceEqualityComparer.Instance);

    /// <summary>Redirects old full keys to new ones until the owner removes them. Each owner adds its pairs only once.</summary>
    public static void RedirectAdd(object owner, IEnumerable<(string From, string To)> pairs)
    {
        if (Key2Redirections.ContainsKey(owner))
            return;
        var added = Key2Redirections[owner] = [];
        foreach (var (from, to) in pairs)
            if (Redirections.TryAdd(from, to))
                added.Add(from);
            else
                EngineLog.Error($"Entry {from} is already redirected to {Redirections[from]}");
        if (added.Count > 0)
            MarkKeysDirty();
    }

    public static void RedirectRemove(object owner)
    {
        if (!Key2Redirections.Remove(owner, out var added) || added.Count == 0)
            return;
        foreach (var from in added)
            Redirections.Remove(from);
        MarkKeysDirty();
    }

    public static IEnumerable<(string From, string To)> RedirectGetActive()
    {
        foreach (var (from, to) in Redirections)
            yield return (from, to);
    }

    internal static bool IsRedirected(string key) => key != null && Redirections.ContainsKey(key);
}
