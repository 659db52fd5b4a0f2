namespace Vantor.Engine;

/// <summary>
/// Fills stored fields from nodes. The declared type of a field decides how its text is read; what cannot be read is
/// reported and leaves the field as it was.
/// </summary>
public sealed class DataReader
{
    /// <summary>The value that <see cref="Read"/> returns when a problem was reported.</summary>
    public static readonly object Failed = new();

    const int MostNestedComponents = 40;

    static readonly DataNode nothing = new("", 0, 0) { Kind = DataKind.Map };

    readonly Dictionary<(DataNode, object?), object> shared = [];

    readonly DataScope scope;
    readonly bool isLenient;
    StoredField? reading;

    /// <summary>The component whose fields are being read.</summary>
    SceneComponent? holder;
    int nestedComponents;

    internal DataReader(DataScope scope, bool isLenient = false) => (this.scope, this.isLenient) = (scope, isLenient);

    internal DataScope Scope => scope;

    public void ReadFields(object target, DataNode map)
    {
        if (target is IReadFromData own)
            own.ReadFromData(map, this, target is EngineObject asset ? asset.ObjectName : target.GetType().Name);
        else
            ReadStoredFields(target, map);
        if (!target.GetType().IsValueType)
            LoadPass.Add(target, map);
    }

    /// <summary>Reads each entry into the field of that name. An <see cref="IReadFromData"/> calls this for its ordinary fields.</summary>
    public void ReadStoredFields(object target, DataNode map)
    {
        WrittenAt.Note(target, map);
        var type = StoredType.Of(target.GetType());
        foreach (var entry in map.Entries)
        {
            if (type.Find(entry.Key) is not { } field)
            {
                // `Enabled` is not a stored field: the engine copies it separately, and saved data must not switch components on or off.
                if (entry.Key == nameof(SceneComponent.Enabled) && target is SceneComponent component)
                    component.Enabled = Read(typeof(bool), entry.Value, null, "Enabled") is not false;
                else if (!isLenient)
                    DataProblems.Report(new DataProblem(map.File, entry.Line, entry.Column, $"{target.GetType().Name} has no field '{entry.Key}'" + NearestNames.Hint(entry.Key, Names(type))));
                continue;
            }
            var outer = (reading, holder);
            (reading, holder) = (field, target is EngineObject ? target as SceneComponent : holder);
            var node = entry.Value.Kind == DataKind.List && field.ListForm is { } form ? form.Rewrite(entry.Value) : entry.Value;
            var value = Read(field.Type, node, field.Get(target), field.ToString());
            (reading, holder) = outer;
            if (value != Failed)
                field.Set(target, value);
        }
        FillNested(target, type, null);
        if (target is SceneComponent owner)
            FillLeftOut(owner, type);
    }

    /// <summary>The value for a field or item of that type, or <see cref="Failed"/>.</summary>
    public object? Read(Type type, DataNode node, object? present, string field)
    {
        bool isOptional = !type.IsValueType;
        if (Nullable.GetUnderlyingType(type) is { } inner)
            (type, isOptional) = (inner, true);
        if (node.Kind == DataKind.Empty)
            return Fail(node, field, "nothing stands here; write ~ for none, and put a text that begins with # in quotes");
        if (node.Kind == DataKind.None)
            return isOptional ? null : Fail(node, field, $"a {type.Name} cannot be none");

        if (type == typeof(DataNode))
            return node;

        var key = (node, (object?)scope.RootOf(node));
        if (node.IsShared && shared.TryGetValue(key, out var known))
            return type.IsInstanceOfType(known) ? known : Fail(node, field, $"the shared {known.GetType().Name} is no {type.Name}");
        var stored = StoredType.Of(type);
        var value = stored.Kind switch
        {
            StoredKind.Value or StoredKind.Record => ReadValue(type, node, present, field),
            StoredKind.Engine => ReadReference(type, node, field),
            StoredKind.Array or StoredKind.List => ReadList(stored, node, field),
            StoredKind.Map => ReadMap(stored, node, field),
            StoredKind.Plain or StoredKind.Open => ReadObject(type, node, present, field),
            _ => Fail(node, field, $"a {type.Name} cannot be stored"),
        };
        if (node.IsShared && value != null && value != Failed)
            shared.TryAdd(key, value);
        return value;
    }

    public object Fail(DataNode node, string field, string problem)
    {
        DataProblems.Report(node, $"{field}: {problem}{(reading is { Description.Length: > 0 } ? $" ({reading.Description})" : "")}");
        return Failed;
    }

    object ReadValue(Type type, DataNode node, object? present, string field)
    {
        if (node.Kind == DataKind.Map)
        {
            if (type.IsPrimitive || type.IsEnum || !type.IsValueType)
                return Fail(node, field, $"a {type.Name} is one text");
            var record = present ?? StoredType.Of(type).New();
            ReadFields(record, node);
            return record;
        }
        var text = node.Text;
        if (node.Kind == DataKind.List && type == typeof(string))
            return Fail(node, field, "a text that begins with [ needs quotes");
        if (node.Kind == DataKind.List)
            text = string.Join(type.IsEnum ? ", " : " ", node.Entries.ConvertAll(static item => item.Value.Text));
        try
        {
            return typeof(IMadeFromText).IsAssignableFrom(type) ? MadeFromText(type, text)
                : type.IsPrimitive && reading?.TextForm is { } form ? form.Read(text)
                : TextForms.Read(type, text);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            return Fail(node, field, e.Message);
        }
    }

    object? ReadObject(Type type, DataNode node, object? present, string field)
    {
        var made = type;
        if (node.Tag != null)
        {
            if (StoredClasses.Find(node.Tag, type, out var problem) is not { } named)
                return Fail(node, field, problem);
            made = named;
        }
        else if (type == typeof(object) && node.Kind == DataKind.Text)
            return Guess(node);
        else if (present != null && node.Kind == DataKind.Map)
            made = present.GetType();

        bool isFromText = typeof(IMadeFromText).IsAssignableFrom(made) || TextForms.Has(made);
        if (node.Kind == DataKind.Text && !isFromText && !typeof(IReadFromData).IsAssignableFrom(made))
            return type.IsInterface || typeof(EngineObject).IsAssignableFrom(made) ? ReadReference(made, node, field)
                : Fail(node, field, $"a {made.Name} has fields: write {{ name: value }}");
        if (made.IsAbstract || made == typeof(object))
            return Fail(node, field, "name the class before the fields, as in !Class { }" + NearestNames.Hint("", StoredClasses.Derived(made).ConvertAll(static one => one.Name)));
        if (typeof(EngineObject).IsAssignableFrom(made))
            return ReadReference(made, node, field);
        if (StoredType.Of(made).Kind is StoredKind.Value or StoredKind.Record)
            return ReadValue(made, node, null, field);

        object value;
        if (node.Kind == DataKind.Text && isFromText)
            try
            {
                value = MadeFromText(made, node.Text);
                WrittenAt.Note(value, node);
                LoadPass.Add(value);
                return value;
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
            {
                return Fail(node, field, e.Message);
            }

        value = present != null && present.GetType() == made ? present : StoredType.Of(made).New();
        if (node.IsShared)
            shared[(node, scope.RootOf(node))] = value;
        if (value is IReadFromData own)
            own.ReadFromData(node, this, field);
        else if (node.Kind == DataKind.Map)
            ReadFields(value, node);
        else
            return Fail(node, field, $"a {made.Name} has fields: write {{ name: value }}");
        return value;
    }

    static object MadeFromText(Type type, string text)
    {
        if (TextForms.Has(type))
            return TextForms.Read(type, text);
        var value = (IMadeFromText)StoredType.Of(type).New();
        value.MakeFromText(text);
        return value;
    }

    /// <summary>Infers the type from the text, for a field that accepts any value.</summary>
    static object Guess(DataNode node)
    {
        if (node.IsQuoted)
            return node.Text;
        foreach (var type in new[] { typeof(bool), typeof(int), typeof(long), typeof(float) })
            try
            {
                return TextForms.Read(type, node.Text);
            }
            catch (FormatException)
            {
                // Try the next type. A plain string always fits.
            }
        return node.Text;
    }

    object ReadList(StoredType stored, DataNode node, string field)
    {
        var item = stored.Item!;
        bool isNamed = node.Kind == DataKind.Map && AssetTexts.IsAsset(item);
        bool isByClass = node.Kind == DataKind.Map && StoredType.Of(item).Kind is StoredKind.Plain or StoredKind.Open && item.IsAbstract;
        if (node.Kind != DataKind.List && !isNamed && !isByClass)
            return Fail(node, field, "this is a list: write [ one, another ]");
        var values = new List<object?>(node.Entries.Count);
        foreach (var entry in node.Entries)
            if (isNamed)
                values.Add(AssetTexts.ReadRow(entry, node, item, this, field));
            else if (isByClass)
                values.Add(entry.Value.Kind == DataKind.None ? Failed : Read(item, WithKeyAsTag(entry), null, field));
            else if (StoredType.Of(item).Kind == StoredKind.Engine && entry.Value.Text.EndsWith("/*", StringComparison.Ordinal))
                values.AddRange(AssetStore.LoadAll(item, entry.Value.Text[..^2]));
            else
                values.Add(Read(item, entry.Value, null, field));
        values.RemoveAll(static value => value == Failed);

        var list = stored.Kind == StoredKind.Array ? Array.CreateInstance(item, values.Count) : (IList)stored.New();
        for (int i = 0; i < values.Count; i++)
            if (list is Array array)
                array.SetValue(values[i], i);
            else
                list.Add(values[i]);
        return list;
    }

    /// <summary>A list of objects of several classes may be a map by class name, which can be merged field by field.</summary>
    static DataNode WithKeyAsTag(DataEntry entry) =>
        new(entry.Value.File, entry.Line, entry.Column) { Kind = entry.Value.Kind, Tag = entry.Key, Text = entry.Value.Text, Entries = entry.Value.Entries };

    object ReadMap(StoredType stored, DataNode node, string field)
    {
        if (node.Kind != DataKind.Map)
            return Fail(node, field, "this is a map: write { key: value }");
        var map = (IDictionary)stored.New();
        foreach (var entry in node.Entries)
        {
            var key = Read(stored.Key!, new DataNode(entry.Value.File, entry.Line, entry.Column) { Kind = DataKind.Text, Text = entry.Key }, null, field);
            var value = Read(stored.Item!, entry.Value, null, field);
            if (key != null && key != Failed && value != Failed)
                map[key] = value;
        }
        return map;
    }

    /// <summary>Reads a reference to an object of the same template, an asset of the same file, another file, or an inline asset.</summary>
    public object? ReadReference(Type type, DataNode node, string field)
    {
        if (node is { Kind: DataKind.Map, Tag: not null } && holder != null && typeof(SceneComponent).IsAssignableFrom(type))
            return AddComponent(holder.SceneObject, type, node, field);
        if (node.Kind == DataKind.Map)
            return AssetTexts.IsAsset(type) ? AssetTexts.ReadInPlace(type, node, this, field)
                : type == typeof(SceneObject) || typeof(SceneComponent).IsAssignableFrom(type) ? Picked(TemplateBuilder.BuildInPlace(node), type)
                : Fail(node, field, $"a {type.Name} is named by its path");
        if (node.Kind != DataKind.Text)
            return Fail(node, field, $"one {type.Name} stands here, not a list");
        if (FindInTemplate(node, node.Text) is { } target)
            return Picked(target, type) ?? Fail(node, field, $"'{node.Text}' has no {type.Name}");
        if (typeof(SceneComponent).IsAssignableFrom(type) && FindComponent(node) is { } component && type.IsInstanceOfType(component))
            return component;
        if (scope.Rows.TryGetValue(node.Text, out var row) && type.IsInstanceOfType(row))
            return row;
        // When the field accepts any component, the class name at the end of the path selects one.
        if (type.IsAssignableFrom(typeof(SceneComponent)) && scope.RootOf(node) != null)
        {
            if (FindComponent(node, node.Text, out var missing) is { } meant)
                return meant;
            if (type == typeof(SceneComponent))
                return Fail(node, field, missing);
        }
        return AssetStore.Find(type, node.Text, out var problem) ?? Fail(node, field, problem);
    }

    /// <summary>A component that is written inside a field of another one, `!Class { }`, is added to the same object.</summary>
    object AddComponent(SceneObject owner, Type type, DataNode node, string field)
    {
        if (StoredClasses.Find(node.Tag!, type, out var problem) is not { } named)
            return Fail(node, field, problem);
        if (named.IsAbstract || named.ContainsGenericParameters)
            return Fail(node, field, $"{named.Name} is only a base for components");
        if (nestedComponents >= MostNestedComponents)
            return Fail(node, field, $"this {named.Name} contains itself");
        var component = owner.Add(named);
        if (node.IsShared)
            shared[(node, scope.RootOf(node))] = component;
        nestedComponents++;
        ReadFields(component, node);
        nestedComponents--;
        return component;
    }

    /// <summary>The object at a path from the root of the text's own template; "." is that root.</summary>
    public SceneObject? FindInTemplate(DataNode node, string path)
    {
        if (scope.RootOf(node) is not { } root)
            return null;
        return path is "." or "" ? root : root.Transform.Find(path) is { } place ? place.SceneObject : null;
    }

    /// <summary>The component at `Path/Class`, for fields that take one of several classes.</summary>
    SceneComponent? FindComponent(DataNode node)
    {
        int slash = node.Text.LastIndexOf('/');
        return FindInTemplate(node, slash < 0 ? "." : node.Text[..slash]) is { } owner && StoredClasses.Find(node.Text[(slash + 1)..], typeof(SceneComponent), out _) is { } named
            ? owner.Get(named) : null;
    }

    /// <summary>`Component` at the root of the text's own template, or `Path/Component`. `SceneObject` means the object itself.</summary>
    public EngineObject? FindComponent(DataNode node, string path, out string problem)
    {
        int slash = path.LastIndexOf('/');
        var name = path[(slash + 1)..];
        problem = "";
        if (FindInTemplate(node, slash < 0 ? "." : path[..slash]) is not { } owner)
        {
            problem = $"there is no '{(slash < 0 ? path : path[..slash])}'";
            return null;
        }
        if (name == nameof(SceneObject))
            return owner;
        if (StoredClasses.Find(name, typeof(SceneComponent), out problem) is not { } type)
            return null;
        if (owner.Get(type) is { } named && named != null)
            return named;
        problem = $"'{owner.ObjectName}' has no {type.Name}";
        return null;
    }

    static object? Picked(SceneObject target, Type type)
    {
        object? picked = type == typeof(SceneObject) || type == typeof(EngineObject) ? target : target.Get(type);
        return EngineObject.IsAlive(picked) ? picked : null;
    }

    /// <summary>Creates the nested objects that the constructor left null. A class that contains itself is skipped, because that would never end.</summary>
    static void FillNested(object target, StoredType type, List<Type>? line)
    {
        foreach (var field in type.NeverNull)
        {
            if (field.Get(target) != null || (line != null && line.Contains(field.Type)) || field.Type == target.GetType())
                continue;
            if (field.Kind == StoredKind.Array)
            {
                field.Set(target, Array.CreateInstance(StoredType.Of(field.Type).Item!, 0));
                continue;
            }
            var nested = StoredType.Of(field.Type).New();
            field.Set(target, nested);
            if (field.Kind == StoredKind.Plain)
                FillNested(nested, StoredType.Of(field.Type), [.. line ?? [], target.GetType(), field.Type]);
        }
    }

    /// <summary>Puts a stand-in into each field that the layout may leave out and has left out.</summary>
    internal void FillLeftOut(SceneComponent owner, StoredType type)
    {
        foreach (var field in type.MayBeLeftOut)
        {
            if (EngineObject.IsAlive(field.Get(owner)))
                continue;
            var standIn = SceneObject.MakeStandIn(field.Name, owner.SceneObject);
            if (Picked(standIn, field.Type) is not { } part)
                ReadFields(part = standIn.Add(field.Type), nothing);
            field.Set(owner, part);
        }
    }

    static IEnumerable<string> Names(StoredType type)
    {
        foreach (var field in type.Fields)
            yield return field.Name;
    }
}
