using System.Reflection;

namespace Vantor.Engine;

/// <summary>
/// Creates assets from designer texts. A tag at the top names the class; a text without one is an object template. `use` starts from another asset.
/// In a list of assets that is written as a map, the keys are their names.
/// </summary>
static class AssetTexts
{
    const string Use = "use";
    const int MostUses = 30;

    public static EngineObject? Load(string file, DataNode? tree)
    {
        if (tree == null || RowFiles.IsRowFile(tree))
            return null;
        if (tree.Kind != DataKind.Map)
        {
            DataProblems.Report(tree, "a file holds the fields of one asset, or the components of one template");
            return null;
        }
        if (ClassOf(tree) == typeof(SceneObject))
            return TemplateBuilder.Load(file);

        tree = Expand(tree, null);
        if (Make(tree, typeof(EngineObject)) is not { } asset)
            return null;
        asset.ObjectName = Path.GetFileNameWithoutExtension(file);
        AssetStore.Publish(file, asset);
        var scope = new DataScope();
        MakeRows(asset, tree, scope, file);
        new DataReader(scope).ReadFields(asset, WithDefaults(tree, asset));
        return asset;
    }

    /// <summary>The class of the asset in a text; <see cref="SceneObject"/> for a template, null when it is unknown.</summary>
    public static Type? ClassOf(DataNode tree)
    {
        for (int i = 0; i < MostUses; i++)
        {
            if (tree.Tag != null)
                return RowFiles.IsRowFile(tree) ? null : StoredClasses.Find(tree.Tag, typeof(EngineObject), out _);
            if (tree.Find(Use) is not { Kind: DataKind.Text } use || AssetStore.TreeAt(use.Text) is not { } other)
                break;
            tree = other;
        }
        return typeof(SceneObject);
    }

    /// <summary>Reads an asset that is written inline. Nothing else can refer to it.</summary>
    public static object ReadInPlace(Type type, DataNode node, DataReader reader, string field)
    {
        node = Expand(node, null);
        if (Make(node, type) is not { } asset)
            return DataReader.Failed;
        asset.ObjectName = field[(field.LastIndexOf('.') + 1)..];
        reader.ReadFields(asset, node);
        return asset;
    }

    /// <summary>One asset of a list written as a map.</summary>
    public static object? ReadRow(DataEntry entry, DataNode rows, Type type, DataReader reader, string field)
    {
        if (entry.Value.Kind != DataKind.Map)
            return reader.Read(type, entry.Value, null, $"{field}.{entry.Key}");
        var node = Expand(entry.Value, rows);
        if (!reader.Scope.Rows.TryGetValue(entry.Key, out var row))
        {
            if (Make(node, type, entry.Key, rows) is not { } made)
                return DataReader.Failed;
            made.ObjectName = entry.Key;
            row = made;
        }
        reader.ReadFields(row, WithDefaults(node, row));
        return row;
    }

    /// <summary>Adds the fields that the text leaves out and for which there is a <see cref="DefaultAssetAttribute"/>.</summary>
    static DataNode WithDefaults(DataNode tree, EngineObject asset)
    {
        var added = new List<DataEntry>();
        foreach (var one in asset.GetType().GetCustomAttributes<DefaultAssetAttribute>())
            if (tree.Find(one.Field) == null && $"{one.Folder}/{asset.ObjectName}" is var path && AssetStore.Exists(path))
                added.Add(new DataEntry(one.Field, tree.Line, tree.Column, tree.WithText(path)));
        return added.Count == 0 ? tree : tree.With([.. tree.Entries, .. added]);
    }

    /// <summary>Makes all named assets of a file before any field is filled, so that they can refer to each other in any order.</summary>
    static void MakeRows(EngineObject asset, DataNode tree, DataScope scope, string file)
    {
        var type = StoredType.Of(asset.GetType());
        foreach (var entry in tree.Entries)
        {
            if (entry.Value.Kind != DataKind.Map || type.Find(entry.Key) is not { Kind: StoredKind.Array or StoredKind.List } field
                || StoredType.Of(field.Type).Item is not { } item || !IsAsset(item))
                continue;
            foreach (var row in entry.Value.Entries)
                if (row.Value.Kind == DataKind.Map && Make(Expand(row.Value, entry.Value), item, row.Key, entry.Value) is { } made)
                {
                    made.ObjectName = row.Key;
                    scope.Rows[row.Key] = made;
                    AssetStore.Publish($"{Path.ChangeExtension(file, null)}/{row.Key}", made);
                }
        }
    }

    /// <summary>Whether a class is an asset that a text can hold.</summary>
    public static bool IsAsset(Type type) =>
        typeof(EngineObject).IsAssignableFrom(type) && type != typeof(SceneObject) && !typeof(SceneComponent).IsAssignableFrom(type);

    /// <param name="key">Its name among the rows, if it is one.</param>
    static EngineObject? Make(DataNode node, Type type, string key = "", DataNode? rows = null)
    {
        var made = type;
        if (node.Tag != null)
        {
            if (StoredClasses.Find(node.Tag, type, out var problem) is not { } named)
            {
                DataProblems.Report(node, problem);
                return null;
            }
            made = named;
        }
        if (!made.IsAbstract && IsAsset(made))
            return (EngineObject)StoredType.Of(made).New();
        var others = rows?.Entries.FindAll(static row => row.Value.Tag != null) ?? [];
        DataProblems.Report(node, others.Count > 0 ? $"'{key}' is new here, so it needs its class, as in !Class" + NearestNames.Hint(key, others.ConvertAll(static row => row.Key))
            : $"name the class of this {type.Name}, as in !Class" + NearestNames.Hint("", StoredClasses.Derived(type).ConvertAll(static one => one.Name)));
        return null;
    }

    /// <summary>Returns the node merged over the one it uses, which is an asset of the same list or of another file.</summary>
    static DataNode Expand(DataNode node, DataNode? siblings, int depth = 0)
    {
        if (node.Find(Use) is not { } use)
            return node;
        var own = node.Entries.FindAll(static entry => entry.Key != Use);
        var other = use.Kind != DataKind.Text ? null : siblings?.Find(use.Text) ?? AssetStore.TreeAt(use.Text);
        if (other == null || depth > MostUses)
            DataProblems.Report(use, other == null ? $"there is no asset '{use.Text}'" + AssetStore.Hint(use.Text) : "this uses itself");
        else
        {
            other = Expand(other, siblings, depth + 1);
            own = new DataNode(node.File, node.Line, node.Column) { Kind = DataKind.Map, Entries = other.Entries }
                .MergedWith(new DataNode(node.File, node.Line, node.Column) { Kind = DataKind.Map, Entries = own }).Entries;
        }
        return new DataNode(node.File, node.Line, node.Column) { Kind = DataKind.Map, Tag = node.Tag ?? other?.Tag, IsShared = node.IsShared, Entries = own };
    }
}
