namespace Vantor.SDK;

// Redirections from old ids to new ones, for saved games and data.
public abstract partial class Database<TDatabase, TEntry, TSettings>
{
    static readonly Dictionary<int, int> Redirections = [];

    // The ids that each key added. Keys are compared by reference.
    static readonly Dictionary<object, List<int>> Key2Redirections = new(ReferenceEqualityComparer.Instance);

    /// <summary>Follows one redirection only, even if the new id was replaced too.</summary>
    public static int GetRedirectedIDGlobal(int id) => Redirections.GetValueOrDefault(id, id);

    public override int GetRedirectedID(int id) => GetRedirectedIDGlobal(id);

    public override void RedirectReferences(object key, IEnumerable<(int From, int To)> pairs)
    {
        if (Key2Redirections.ContainsKey(key))
            return;
        var added = Key2Redirections[key] = [];
        foreach (var (from, to) in pairs)
            if (Redirections.TryAdd(from, to))
                added.Add(from);
            else
                EngineLog.Error($"Entry {from} is already redirected to {Redirections[from]}", this);
        ResetGlobalCacheStatic();
    }

    public override void RedirectReferencesRemove(object key)
    {
        if (!Key2Redirections.Remove(key, out var added))
            return;
        foreach (var from in added)
            Redirections.Remove(from);
        ResetGlobalCacheStatic();
    }

    internal override IEnumerable<(int From, int To)> RedirectGetActive()
    {
        foreach (var (from, to) in Redirections)
            yield return (from, to);
    }
}
