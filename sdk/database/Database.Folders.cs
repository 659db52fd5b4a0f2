namespace Vantor.SDK;

// The folders in which the entries are filed, as one list: each folder is followed by what lies below it.
public abstract partial class Database
{
    const int MaxDepth = 1000;

    readonly List<Folder> treeElements = [];

    /// <summary>The entries below this one, at any depth.</summary>
    public List<DatabaseEntry> GetChildren(DatabaseEntry entry)
    {
        var children = new List<DatabaseEntry>();
        foreach (var folder in EnumerateChildFolders(FolderOf(entry), MaxDepth))
            if (this[folder.EntryID] is { } child && child != null)
                children.Add(child);
        return children;
    }

    /// <summary>Like <see cref="GetFolderPath"/>, but returns null for an entry that is not in this database's folders.</summary>
    public string GetEntryPath(DatabaseEntry entry, bool ignoreHidden) => GetFolderPath(FolderOf(entry), ignoreHidden);

    public string GetSettingsPath(Settings settings, bool ignoreHidden) =>
        GetFolderPath(GetFolder(folder => folder.Settings == settings), ignoreHidden);

    /// <summary>Returns the names from the top down to the folder, joined by slashes. Returns null for a hidden folder unless hiding is ignored.</summary>
    public string GetFolderPath(Folder folder, bool ignoreHidden)
    {
        if (folder == null || (folder.IsHidden && !ignoreHidden))
            return null;
        if (folder.m_Depth < 0)
            return "";
        var path = folder.m_Name;
        foreach (var above in EnumerateParentFolders(folder))
            if (above.m_Depth >= 0)
                path = $"{above.m_Name}/{path}";
        return path;
    }

    /// <summary>The folders above, the nearest first and the root last.</summary>
    public IEnumerable<Folder> EnumerateParentFolders(Folder folder)
    {
        if (folder == null)
            yield break;
        var depth = folder.m_Depth;
        for (var i = treeElements.IndexOf(folder) - 1; i >= 0; i--)
            if (treeElements[i].m_Depth < depth)
            {
                depth = treeElements[i].m_Depth;
                yield return treeElements[i];
            }
    }

    public Folder GetParentFolder(Folder folder)
    {
        foreach (var above in EnumerateParentFolders(folder))
            return above;
        return null;
    }

    /// <summary>All folders, with maxDepth 0 only those at the top.</summary>
    public IEnumerable<Folder> EnumerateChildFolders(int maxDepth) => EnumerateChildFolders(GetRoot(), maxDepth);

    /// <summary>The folders below this one, with maxDepth 0 only the direct ones.</summary>
    public IEnumerable<Folder> EnumerateChildFolders(Folder folder, int maxDepth)
    {
        var index = treeElements.IndexOf(folder);
        if (index < 0)
            yield break;
        for (var i = index + 1; i < treeElements.Count && treeElements[i].m_Depth > folder.m_Depth; i++)
            if (treeElements[i].m_Depth <= folder.m_Depth + 1 + maxDepth)
                yield return treeElements[i];
    }

    public Folder GetRoot() => GetFolder(static folder => folder.m_Depth == -1);

    public Folder GetFolder(Predicate<Folder> match) => treeElements.Find(match);

    /// <summary>Returns the folder element for the entry. For null, returns the first element that has no entry.</summary>
    public Folder GetFolder(DatabaseEntry entry)
    {
        var id = entry == null ? -1 : entry.ID;
        return GetFolder(folder => folder.EntryID == id);
    }

    Folder FolderOf(DatabaseEntry entry) => entry == null ? null : GetFolder(entry);

    /// <summary>A folder of the tree, or the place of an entry in it.</summary>
    public sealed class Folder
    {
        public int m_ID;

        /// <summary>-1 for the root, 0 for what lies at the top.</summary>
        public int m_Depth;

        public string m_Name;

        /// <summary>-1 for a plain folder.</summary>
        public int EntryID = -1;

        public Settings Settings;
        public bool IsHidden;

        public Folder() { }

        public Folder(string name, int depth, int id) => (m_Name, m_Depth, m_ID) = (name, depth, id);
    }
}
