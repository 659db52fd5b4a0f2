using System.Globalization;

namespace Vantor.SDK;

/// <summary>
/// Turns the names that designers write into ids. It reads the texts of the databases, not the databases: those may be half loaded, or
/// refer to each other.
/// </summary>
static class EntryNames
{
    static readonly Dictionary<Type, Dictionary<string, int>> known = [];

    /// <summary>A <see cref="FormatException"/> says that no database of the class has such an entry.</summary>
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
            var package = Database.PackageHash(text.Find("externalPackageKey")?.Text);
            foreach (var (name, fields) in WrittenEntries(text))
                if (int.TryParse(fields.Find("id")?.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
                    ids.TryAdd(name, package | id);
        }
        return ids;
    }

    /// <summary>The entries in the text of a database, and those with a text of their own that it names.</summary>
    public static IEnumerable<(string Name, DataNode Fields)> WrittenEntries(DataNode database)
    {
        foreach (var entry in database.Find("entries")?.Entries ?? [])
            if (entry.Value.Kind == DataKind.Map)
                yield return (entry.Key, entry.Value);
            else
                foreach (var text in AssetStore.WrittenTexts(entry.Value.Text))
                    yield return (System.IO.Path.GetFileNameWithoutExtension(text.File), text);
    }
}
