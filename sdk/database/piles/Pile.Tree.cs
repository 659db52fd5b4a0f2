/*
 * Finds relatives of an entry by their slash-separated paths. Searches downward rely on the list
 * keeping each entry directly before those below it. Searches upward shorten the path and look up
 * each step.
 */
namespace Vantor.SDK;

// Entries above and below others.
public partial class Pile
{
    public PileEntry FindByPath(string path) => entries.Find(entry => entry.PathWithName == path);

    public IEnumerable<PileEntry> FindChildren(PileEntry entry, bool includeRoot = false) => FindChildren(entry.PathWithName, includeRoot);

    public IEnumerable<PileEntry> FindChildren(string rootPath, bool includeRoot = false)
    {
        var root = entries.FindIndex(entry => entry.PathWithName == rootPath);
        if (includeRoot && root >= 0)
            yield return entries[root];
        // The slash keeps summerhouse out of summer, and the first entry outside the folder ends
        // the run.
        for (var i = root + 1; i < entries.Count && entries[i].PathWithName.StartsWith(rootPath + "/", StringComparison.Ordinal); i++)
            yield return entries[i];
    }

    /// <summary>The nearest first.</summary>
    public IEnumerable<PileEntry> FindParents(PileEntry entry, bool includeRoot = false) => FindParents(entry.PathWithName, includeRoot);

    public IEnumerable<PileEntry> FindParents(string rootPath, bool includeRoot = false)
    {
        // For a/b/c the steps are a/b/c, a/b and a; a step without an entry is skipped.
        for (var path = rootPath; path.Length > 0; path = Parent(path))
            if ((includeRoot || path != rootPath) && FindByPath(path) is { } entry)
                yield return entry;
    }

    /// <summary>All entries that share the block.</summary>
    public IEnumerable<PileEntry> FindEntriesWith(PileData data)
    {
        if (data?.Entry == null)
            yield break;
        // An inherited block can lie in several entries, so data.Entry alone is not enough.
        foreach (var entry in entries)
            if (entry.Has(data))
                yield return entry;
    }
}
