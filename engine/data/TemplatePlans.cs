namespace Vantor.Engine;

/// <summary>Merges templates with those that they use, field by field, before anything is built.</summary>
static class TemplatePlans
{
    static readonly string[] words = ["use", "rect", "place", "active", "layer", "tag", "static", "components", "children"];
    static readonly Dictionary<string, ObjectPlan?> known = [];
    static readonly HashSet<string> open = [];
    static readonly HashSet<DataNode> openNodes = [];

    public static void Clear() => known.Clear();

    /// <summary>The whole template of a text; null when it is missing, broken or uses itself.</summary>
    public static ObjectPlan? Of(string file)
    {
        if (known.TryGetValue(file, out var plan))
            return plan;
        if (!open.Add(file))
            return null;
        if (AssetStore.Files.Tree(file) is { Kind: DataKind.Map } tree)
        {
            var made = Make(Path.GetFileNameWithoutExtension(file), tree);
            plan = new ObjectPlan { Name = made.Name, Texts = [.. made.Texts, file], Words = made.Words, Components = made.Components, Children = made.Children };
        }
        open.Remove(file);
        return plan;
    }

    /// <summary>The plan of a template that others use, kept for the next one.</summary>
    static ObjectPlan? Shared(string file)
    {
        var plan = Of(file);
        if (!open.Contains(file))
            known[file] = plan;
        return plan;
    }

    /// <summary>Makes the plan of an object by merging its text over the template that it uses.</summary>
    public static ObjectPlan Make(string name, DataNode node)
    {
        var start = new ObjectPlan { Name = name };
        if (node.Find("use") is { } use)
        {
            var file = AssetStore.TextAt(use.Text);
            if (file != null && Shared(file) is { } other)
                start = new ObjectPlan { Name = name, Texts = other.Texts, Words = other.Words, Components = other.Components, Children = other.Children };
            else
                DataProblems.Report(use, file == null ? $"there is no template '{use.Text}'{AssetStore.Hint(use.Text)}"
                    : open.Contains(file) ? "this template uses itself" : $"the template '{use.Text}' is broken");
        }
        return Lay(start, node);
    }

    /// <summary>Merges the node's values over an existing object.</summary>
    static ObjectPlan Lay(ObjectPlan under, DataNode node)
    {
        if (node.Kind != DataKind.Map)
        {
            DataProblems.Report(node, $"'{under.Name}' is an object: write its components, {{ Image: {{ }} }}, or {{ }} for none");
            return under;
        }
        if (!openNodes.Add(node))
        {
            DataProblems.Report(node, $"'{under.Name}' lies in itself");
            return under;
        }
        var (words, components, children) = (under.Words, under.Components, under.Children);
        foreach (var entry in node.Entries)
            if (entry.Key == "use")
                continue;
            else if (entry.Key == "children")
                LayChildren(Own(ref children, under.Children), entry.Value);
            else if (entry.Key == "components")
                ReplaceComponents(Own(ref components, under.Components), entry.Value);
            else if (entry.Key.Length > 0 && char.IsLower(entry.Key[0]))
                LayWord(Own(ref words, under.Words), entry, node);
            else
                LayComponent(Own(ref components, under.Components), entry, node);
        openNodes.Remove(node);
        return new ObjectPlan { Name = under.Name, Texts = under.Texts, Words = words, Components = components, Children = children };
    }

    /// <summary>Returns a list that may be changed. It is copied only while it is still shared with the base plan.</summary>
    static List<T> Own<T>(ref List<T> list, List<T> under) => ReferenceEquals(list, under) ? list = [.. under] : list;

    static void LayWord(List<DataEntry> present, DataEntry entry, DataNode node)
    {
        if (Array.IndexOf(words, entry.Key) < 0)
        {
            Report(node, entry, $"an object has no '{entry.Key}'" + NearestNames.Hint(entry.Key, words));
            return;
        }
        int at = present.Count - 1;
        while (at >= 0 && present[at].Key != entry.Key)
            at--;
        if (at < 0)
            present.Add(entry);
        else
            present[at] = entry with { Value = entry.Key == "rect" ? PlaceWords.Merge(present[at].Value, entry.Value) : present[at].Value.MergedWith(entry.Value) };
    }

    static void LayComponent(List<(Type Class, DataNode Fields)> present, DataEntry entry, DataNode node)
    {
        if (ClassOf(entry.Key, node, entry) is not { } type)
            return;
        int at = present.Count - 1;
        while (at >= 0 && present[at].Class != type)
            at--;
        if (entry.Value.Kind == DataKind.None)
        {
            if (at < 0)
                Report(node, entry, $"there is no {type.Name} to remove");
            else
                present.RemoveAt(at);
        }
        else if (entry.Value.Kind != DataKind.Map)
            Report(node, entry, $"the fields of {type.Name} belong here: {{ name: value }}, {{ }} for none, or ~ to remove it");
        else if (at < 0)
            present.Add((type, entry.Value));
        else
            present[at] = (type, present[at].Fields.MergedWith(entry.Value));
    }

    /// <summary>A `components` list replaces all components that an earlier list added.</summary>
    static void ReplaceComponents(List<(Type Class, DataNode Fields)> present, DataNode list)
    {
        if (list.Kind != DataKind.List)
        {
            DataProblems.Report(list, "components are a list here: [ !First { }, !Second { } ]");
            return;
        }
        present.RemoveAll(static one => one.Fields.Tag != null);
        foreach (var item in list.Entries)
        {
            var entry = item with { Key = item.Value.Tag ?? "" };
            if (item.Value.Tag == null || item.Value.Kind != DataKind.Map)
                Report(list, entry, "each component of a list names its class: !Class { }");
            else if (ClassOf(item.Value.Tag, list, entry) is { } type)
                present.Add((type, item.Value));
        }
    }

    static void LayChildren(List<ObjectPlan> present, DataNode node)
    {
        if (node.Kind != DataKind.Map)
        {
            DataProblems.Report(node, "children are named: { Title: { }, Body: { } }");
            return;
        }
        foreach (var entry in node.Entries)
            if (entry.Key.EndsWith("/*", StringComparison.Ordinal))
                AddFolder(present, entry, node);
            else
                LayChild(present, entry.Key, entry, node);
    }

    /// <summary>`folder/*` adds a child for each template in the folder, named after its file, in the order of the paths.</summary>
    static void AddFolder(List<ObjectPlan> present, DataEntry entry, DataNode node)
    {
        foreach (var file in AssetStore.FilesAt(entry.Key))
            if (!AssetStore.MayBe(typeof(SceneObject), file))
                continue;
            else if (Shared(file) is { } plan)
                present.Add(Lay(plan, entry.Value));
            else
                Report(node, entry, open.Contains(file) ? $"the template '{file}' lies in itself" : $"the template '{file}' is broken");
    }

    static void LayChild(List<ObjectPlan> present, string path, DataEntry entry, DataNode node)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        int at = present.Count - 1;
        while (at >= 0 && present[at].Name != name)
            at--;
        if (at < 0 && (slash >= 0 || entry.Value.Kind == DataKind.None))
            Report(node, entry, $"there is no child '{name}' here{NearestNames.Hint(name, present.ConvertAll(static child => child.Name))}");
        else if (slash >= 0)
        {
            var owner = present[at];
            var below = new List<ObjectPlan>(owner.Children);
            LayChild(below, path[(slash + 1)..], entry, node);
            present[at] = new ObjectPlan { Name = owner.Name, Texts = owner.Texts, Words = owner.Words, Components = owner.Components, Children = below };
        }
        else if (at < 0)
            present.Add(Make(name, entry.Value));
        else if (entry.Value.Kind == DataKind.None)
            present.RemoveAt(at);
        else
            present[at] = entry.Value.Find("use") != null ? Make(name, entry.Value) : Lay(present[at], entry.Value);
    }

    static Type? ClassOf(string name, DataNode node, DataEntry entry)
    {
        var type = StoredClasses.Find(name, typeof(SceneComponent), out var problem);
        if (type == null)
            Report(node, entry, problem);
        else if (typeof(Transform).IsAssignableFrom(type))
            Report(node, entry, "the place of an object is written as rect: { } or place: { }");
        else if (type.IsAbstract || type.ContainsGenericParameters)
            Report(node, entry, $"{type.Name} is only a base for components" + NearestNames.Hint(name, StoredClasses.Derived(type).ConvertAll(static one => one.Name)));
        else
            return type;
        return null;
    }

    static void Report(DataNode node, DataEntry entry, string message) =>
        DataProblems.Report(new DataProblem(node.File, entry.Line, entry.Column, message));
}
