namespace Vantor.Engine;

/// <summary>Gives a <see cref="ContentCheck"/> access to all content and collects the mistakes that it finds.</summary>
public sealed class ContentReport
{
    readonly List<(string Path, EngineObject Asset)> assets;

    internal ContentReport(List<(string, EngineObject)> assets) => this.assets = assets;

    internal List<DataProblem> Problems { get; } = [];

    /// <summary>All assets made from designer texts, with their paths.</summary>
    public IReadOnlyList<(string Path, EngineObject Asset)> Assets => assets;

    public void Add(string path, string message) => Problems.Add(new DataProblem(path, 0, 0, message));

    /// <summary>Reports a mistake in a field of an object loaded from a text, with its line, and only once however many templates use that text.</summary>
    public void Add(string path, object made, string field, string message)
    {
        var problem = WrittenAt.Find(made, field) is { } at ? new DataProblem(at.File, at.Line, at.Column, message) : new DataProblem(path, 0, 0, message);
        if (!Problems.Contains(problem))
            Problems.Add(problem);
    }

    /// <summary>Whether a text defines this object with fields of its own, so that its line is known.</summary>
    public bool KnowsLineOf(object made) => WrittenAt.Find(made, "") != null;

    /// <summary>The assets of a class, each once: those with a file of their own, then those written inside others.</summary>
    public List<(string Path, T Asset)> AssetsOf<T>() where T : class
    {
        var (all, seen) = (new List<(string, T)>(), new HashSet<T>());
        foreach (var (path, asset) in assets)
            if (asset is T fitting)
                Note(path, fitting);
        ForEach<T>(Note);
        return all;

        void Note(string path, T asset)
        {
            if (EngineObject.IsAlive(asset) && seen.Add(asset))
                all.Add((path, asset));
        }
    }

    /// <summary>Calls the action for every stored value of a class in assets, components, lists and plain objects.</summary>
    public void ForEach<T>(Action<string, T> visit)
    {
        foreach (var (path, asset) in assets)
        {
            var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
            if (asset is SceneObject template)
                VisitTree(template, path, visit, seen);
            else
                VisitFields(asset, path, visit, seen);
        }
    }

    static void VisitTree<T>(SceneObject at, string path, Action<string, T> visit, HashSet<object> seen)
    {
        for (int i = 0; i < at.ComponentCount; i++)
        {
            if (at.At(i) is T found)
                visit(path, found);
            VisitFields(at.At(i), path, visit, seen);
        }
        for (int i = 0; i < at.Transform.ChildCount; i++)
            VisitTree(at.Transform.Child(i).SceneObject, path, visit, seen);
    }

    static void VisitFields<T>(object owner, string path, Action<string, T> visit, HashSet<object> seen)
    {
        if (!owner.GetType().IsValueType && !seen.Add(owner))
            return;
        foreach (var field in StoredType.Of(owner.GetType()).Fields)
            Visit(field.Get(owner), path, visit, seen);
    }

    static void Visit<T>(object? value, string path, Action<string, T> visit, HashSet<object> seen)
    {
        if (value is T found)
            visit(path, found);
        // An inline asset, such as a database row, is visited here. An asset with its own file is visited separately.
        if (value is DataAsset inner && inner != null && (AssetStore.PathOf(inner) is not { } file || AssetStore.TextAt(file) == null))
            VisitFields(inner, path, visit, seen);
        if (value is null or EngineObject)
            return;
        switch (StoredType.Of(value.GetType()).Kind)
        {
            case StoredKind.Array or StoredKind.List:
                foreach (var item in (IList)value)
                    Visit(item, path, visit, seen);
                break;
            case StoredKind.Map:
                foreach (DictionaryEntry entry in (IDictionary)value)
                {
                    Visit(entry.Key, path, visit, seen);
                    Visit(entry.Value, path, visit, seen);
                }
                break;
            case StoredKind.Plain or StoredKind.Record:
                VisitFields(value, path, visit, seen);
                break;
        }
    }
}
