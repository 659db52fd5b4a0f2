namespace Vantor.Engine;

/// <summary>
/// Lets the named rows of an asset stand in several files, so that each feature adds its own. Among the rows, `folder/*: {}` stands for the
/// rows of all files in that folder that begin with `!Rows`.
/// </summary>
static class RowFiles
{
    const string Tag = "Rows";

    public static bool IsRowFile(DataNode tree) => tree.Tag == Tag;

    /// <summary>Returns the text of an asset with the rows of the folders that it names.</summary>
    public static DataNode Include(DataNode tree, ContentFiles files)
    {
        if (tree.Tag == null || IsRowFile(tree) || !tree.Entries.Exists(NamesFolder))
            return tree;
        return tree.With(tree.Entries.ConvertAll(field => NamesFolder(field) ? field with { Value = field.Value.With(Rows(field.Value, files)) } : field));
    }

    static bool NamesFolder(DataEntry field) => field.Value.Kind == DataKind.Map && field.Value.Entries.Exists(IsFolder);

    static bool IsFolder(DataEntry row) => row.Key.EndsWith("/*", StringComparison.Ordinal);

    static List<DataEntry> Rows(DataNode written, ContentFiles files)
    {
        var rows = new List<DataEntry>();
        var places = new Dictionary<string, DataNode>();
        foreach (var row in written.Entries)
            if (!IsFolder(row))
                Add(row);
            else
                foreach (var file in files.All)
                    if (file.StartsWith(row.Key[..^1], StringComparison.OrdinalIgnoreCase) && ContentFiles.IsText(file) && files.Tree(file) is { } tree && IsRowFile(tree))
                        tree.Entries.ForEach(Add);
        return rows;

        void Add(DataEntry row)
        {
            if (places.TryAdd(row.Key, row.Value))
                rows.Add(row);
            else
                DataProblems.Report(row.Value, $"'{row.Key}' is left out: the same name stands at {places[row.Key]}");
        }
    }
}
