/*
 * Collects a database's categories and entries into a tree while the database loads, then flattens
 * that tree into its folder list. The constructor files the categories, Expect prepares each
 * written entry, and Add validates and files one entry at a time. AddLoadedBefore then adds the
 * entries that were loaded earlier, and MakeFolders comes last because it numbers the finished
 * tree. Add throws when an entry must be left out, while mistakes in the categories gather in
 * Mistakes.
 */
namespace Vantor.SDK;

/// <summary>The state of a database while it is loaded: its tree of categories and the ids already in use.</summary>
sealed class DatabaseDraft
{
    readonly Database database;
    readonly Branch root = new(new Database.Folder("", -1, 0), null);

    // Indexed both by full path and by the last name of the path.
    readonly Dictionary<string, Branch> branches = [];
    readonly Dictionary<int, DatabaseEntry> ids = [];
    readonly List<DatabaseEntry> loadedBefore = [];
    int expected;

    public DatabaseDraft(Database database, IDictionary categories)
    {
        this.database = database;
        // Parents must come before their children, since each path is resolved against the
        // branches made so far.
        foreach (DictionaryEntry category in categories)
            AddCategory((string)category.Key, (Database.Settings)category.Value);
    }

    public List<string> CategoryNames { get; } = [];

    /// <summary>Mistakes that concern no single entry.</summary>
    public List<string> Mistakes { get; } = [];

    public void Expect(DatabaseEntry entry)
    {
        entry.Owner = database;
        // Ids follow the written order from 1, so inserting an entry shifts the ids of those after
        // it.
        if (database.numbered)
            entry.SetLocalID(++expected);
        if (entry.WasLoadedAlone)
            loadedBefore.Add(entry);
    }

    public void Add(DatabaseEntry entry)
    {
        var id = entry.ID;
        if (id == DatabaseEntry.NoID)
            throw new FormatException($"'{entry.ObjectName}' has no id yet and is left out; ./play --ids writes one");
        if (id is < 0 or > Database.LastLocalID)
            throw new FormatException($"'{entry.ObjectName}' is left out: its id {id} is not between 0 and {Database.LastLocalID}");
        if (ids.TryGetValue(id, out var other))
            throw new FormatException($"'{entry.ObjectName}' is left out: '{other.ObjectName}'{WhereIs(other)} has the same id {id}. Remove the id of the newer one; ./play --ids writes another");
        var above = root;
        if (!string.IsNullOrEmpty(entry.CategoryPath) && !branches.TryGetValue(entry.CategoryPath, out above))
            throw new FormatException($"'{entry.ObjectName}' is left out: there is no category '{entry.CategoryPath}'; it has {string.Join(", ", CategoryNames)}");

        // The checks above change nothing, so a rejected entry leaves no trace in the tree or the
        // ids.
        ids.Add(id, entry);
        entry.ID = id;
        var branch = Grow(above, entry.ObjectName, null);
        // Read back from the entry, because folder lookups compare this value with entry.ID.
        branch.Folder.EntryID = entry.ID;
        entry.Settings = branch.Governing;
        // Other entries may lie below it.
        branches.TryAdd(entry.ObjectName, branch);
    }

    /// <summary>
    /// Entries with their own files may have been loaded before their database. Their line numbers are no longer known.
    /// </summary>
    public void AddLoadedBefore()
    {
        foreach (var entry in loadedBefore)
            try
            {
                database.Add(entry);
            }
            catch (FormatException e)
            {
                Mistakes.Add(e.Message);
                EngineObject.DestroyNow(entry);
            }
    }

    /// <summary>The tree as one list, each folder followed by what lies below it.</summary>
    public List<Database.Folder> MakeFolders()
    {
        var folders = new List<Database.Folder>();
        Write(root);
        return folders;

        void Write(Branch branch)
        {
            // The id is the position in the list, 0 for the root, and must be set before Init
            // copies it.
            branch.Folder.m_ID = folders.Count;
            folders.Add(branch.Folder);
            if (branch.Folder.Settings != null)
                branch.Folder.Settings.Init(branch.Folder, database);
            foreach (var below in branch.Below)
                Write(below);
        }
    }

    void AddCategory(string path, Database.Settings settings)
    {
        var above = root;
        var slash = path.LastIndexOf('/');
        // For Weapons/Swords the parent is Weapons and the name Swords. A failed lookup sets above
        // to null, hence the return to root.
        if (slash > 0 && !branches.TryGetValue(path[..slash], out above))
        {
            Mistakes.Add($"the category '{path[..slash]}' must stand before '{path}'");
            above = root;
        }
        var name = path[(slash + 1)..];
        var branch = Grow(above, name, settings);
        branches[path] = branch;
        // The first holder of a short name keeps it; the later category is still found by its full
        // path.
        if (slash > 0 && !branches.TryAdd(name, branch))
            Mistakes.Add($"two categories are called '{name}'");
        if (settings == null)
            return;
        name = settings.NameCategory(name);
        CategoryNames.AddOnce(name);
    }

    static string WhereIs(DatabaseEntry entry) => WrittenAt.Find(entry, "id") is { } place ? $" at {place}" : "";

    static Branch Grow(Branch above, string name, Database.Settings settings)
    {
        // The root has depth -1, so branches at the top get 0. A branch without settings takes
        // those that govern the one above, which may be null.
        var branch = new Branch(new Database.Folder(name, above.Folder.m_Depth + 1, 0) { Settings = settings }, settings ?? above.Governing);
        above.Below.Add(branch);
        return branch;
    }

    sealed record Branch(Database.Folder Folder, Database.Settings Governing)
    {
        public readonly List<Branch> Below = [];
    }
}
