namespace Vantor.SDK;

/// <summary>
/// Converts the names that designers write into ids. It reads the databases' texts, because the databases themselves may be half loaded or refer to
/// each other.
/// </summary>
static class EntryNames
{
    static readonly Dictionary<Type, Dictionary<string, int>> known = [];

    /// <summary>Throws a <see cref="FormatException"/> if no database of the class has such an entry.</summary>
    public static int Find(Type database, string name)
    {
        if (int.TryParse(name, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            return id;
        if (!known.TryGetValue(database, out var ids) || !ids.ContainsKey(name))
            known[database] = ids = Read(database);
        return ids.TryGetValue(name, out id) ? id
            : throw new FormatException($"{database.Name} has no '{name}'{NearestNames.Hint(name, ids.Keys)}");
    }

    static Dictionary<string, int> Read(Type database)
    {
        var ids = new Dictionary<string, int>();
        foreach (var text in AssetStore.WrittenTexts(database))
        {
            if (!int.TryParse(text.Find("externalPackageHash")?.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var package) || package == 0)
                package = Database.PackageHash(text.Find("externalPackageKey")?.Text);
            var count = 0;
            foreach (var (name, _, fields) in WrittenEntries(text))
                if (IsNumbered(text))
                    ids.TryAdd(name, package | ++count);
                else if (int.TryParse(fields.Find("id")?.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
                    ids.TryAdd(name, package | id);
        }
        return ids;
    }

    public static bool IsNumbered(DataNode database) => database.Find("numbered")?.Text == "true";

    /// <summary>Returns the entries of a database's text with their rows, including the entries in separate files that it names.</summary>
    public static IEnumerable<(string Name, DataEntry? Row, DataNode Fields)> WrittenEntries(DataNode database)
    {
        foreach (var entry in database.Find("entries")?.Entries ?? [])
            if (entry.Value.Kind is DataKind.Map or DataKind.Empty)
                yield return (entry.Key, entry, entry.Value);
            else if (entry.Value.Kind == DataKind.Text)
                foreach (var text in AssetStore.WrittenTexts(entry.Value.Text))
                    yield return (Path.GetFileNameWithoutExtension(text.File), null, text);
    }
}
