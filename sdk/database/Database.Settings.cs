namespace Vantor.SDK;

// What the entries below one folder have in common.
public abstract partial class Database
{
    List<Settings> allSettings;
    Dictionary<string, Settings> settingsByName;
    Dictionary<Settings, List<DatabaseEntry>> entriesBySettings;

    /// <summary>The settings of entries whose folders have none.</summary>
    public Settings DefaultSettings => GetDefaultSettings();

    /// <summary>The entries filed below the folder of these settings, or null.</summary>
    public List<DatabaseEntry> this[Settings settings]
    {
        get
        {
            BuildSettings();
            return settings == null ? null : entriesBySettings.GetValueOrDefault(settings);
        }
    }

    /// <summary>Returns the settings of all folders, without the default ones.</summary>
    public IReadOnlyList<Settings> GetSettings()
    {
        BuildSettings();
        return allSettings;
    }

    /// <summary>Returns the settings of the folder with that name, or null.</summary>
    public Settings GetSettings(string name)
    {
        BuildSettings();
        return string.IsNullOrEmpty(name) ? null : settingsByName.GetValueOrDefault(name);
    }

    /// <summary>Returns the settings that apply at the entry's place in the tree, or null.</summary>
    public Settings GetSettings(DatabaseEntry entry) => entry == null ? null : GetSettings(FolderOf(entry));

    /// <summary>Returns the settings of the folder or of the nearest parent that has any, or null.</summary>
    public Settings GetSettings(Folder folder)
    {
        if (folder == null || !treeElements.Contains(folder))
            return null;
        if (folder.Settings != null)
            return folder.Settings;
        foreach (var above in EnumerateParentFolders(folder))
            if (above.Settings != null)
                return above.Settings;
        return null;
    }

    /// <summary>Returns the settings of the parent folders, nearest first, and then the default ones.</summary>
    public IEnumerable<Settings> EnumerateParentSettings(Settings settings) => EnumerateSettings(settings, EnumerateParentFolders);

    /// <summary>Returns the settings of the child folders, and then the default ones.</summary>
    public IEnumerable<Settings> EnumerateChildSettings(Settings settings) =>
        EnumerateSettings(settings, folder => EnumerateChildFolders(folder, MaxDepth));

    public abstract Settings GetDefaultSettings();

    IEnumerable<Settings> EnumerateSettings(Settings settings, Func<Folder, IEnumerable<Folder>> around)
    {
        if (settings == null)
            yield break;
        var index = treeElements.FindLastIndex(folder => folder.Settings == settings);
        if (index > 0)
            foreach (var folder in around(treeElements[index]))
                if (folder.Settings != null)
                    yield return folder.Settings;
        yield return DefaultSettings;
    }

    void BuildSettings()
    {
        if (allSettings is { Count: > 0 })
            return;
        allSettings = [];
        settingsByName = [];
        entriesBySettings = [];
        for (var i = 0; i < treeElements.Count; i++)
        {
            var folder = treeElements[i];
            if (folder.Settings == null || this[folder.EntryID] != null)
                continue;
            allSettings.Add(folder.Settings);
            settingsByName.TryAdd(folder.m_Name, folder.Settings);
            var filed = new List<DatabaseEntry>();
            entriesBySettings.TryAdd(folder.Settings, filed);
            for (var below = i + 1; below < treeElements.Count && treeElements[below].m_Depth > folder.m_Depth; below++)
                if (this[treeElements[below].EntryID] is { } entry && entry != null)
                    filed.Add(entry);
        }
    }

    /// <summary>What the entries of a category have in common. Databases derive their own.</summary>
    public class Settings
    {
        [Stored("Category"), Description("the category's name where it is not that of the folder")]
        string category;

        int folderID = -1;

        [NonSerialized]
        public string Name;

        /// <summary>The hash of the category's name; -1 for the default settings.</summary>
        [NonSerialized]
        public int Category = -1;

        /// <summary>-1 for the default settings.</summary>
        public int FolderID => folderID;

        /// <summary>Copies the name and id of the folder that these settings belong to. The folder is null for the default settings.</summary>
        public virtual void Init(Folder folder, Database database) =>
            (Name, folderID) = folder == null ? ("Default", -1) : (folder.m_Name, folder.m_ID);

        internal string NameCategory(string folder)
        {
            var name = string.IsNullOrEmpty(category) ? folder : category;
            Category = GetCategoryHash(name);
            return name;
        }
    }
}
