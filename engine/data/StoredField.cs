using System.Reflection;

namespace Vantor.Engine;

/// <summary>One stored field of a class.</summary>
public sealed class StoredField
{
    internal StoredField(FieldInfo field)
    {
        Info = field;
        Name = field.GetCustomAttribute<StoredAttribute>()?.Name ?? NameOf(field);
        if (field.IsDefined(typeof(StoredAsAttribute)))
        {
            var older = (StoredAsAttribute[])field.GetCustomAttributes(typeof(StoredAsAttribute), false);
            FormerNames = Array.ConvertAll(older, static one => one.FormerName);
        }
        Kind = StoredType.Of(field.FieldType).Kind;
    }

    /// <summary>Its name in designer data.</summary>
    public string Name { get; }
    public IReadOnlyList<string> FormerNames { get; } = [];
    public Type Type => Info.FieldType;

    /// <summary>One line for those who make content, from the field's [Description].</summary>
    public string Description => Info.GetCustomAttribute<DescriptionAttribute>()?.Description ?? "";

    internal StoredKind Kind { get; }
    internal FieldInfo Info { get; }

    /// <summary>The custom parser of the field, if it has one.</summary>
    internal TextFormAttribute? TextForm => Find<TextFormAttribute>(ref textForm);

    /// <summary>The short form in which its list may be written, or null.</summary>
    internal ListFormAttribute? ListForm => Kind is StoredKind.List or StoredKind.Array ? Find<ListFormAttribute>(ref listForm) : null;

    // DBNull stands for an attribute that the field does not have. Several threads may ask for it at the same time.
    object? textForm, listForm;

    T? Find<T>(ref object? found) where T : Attribute => (found ??= Info.GetCustomAttribute<T>() ?? (object)DBNull.Value) as T;

    /// <summary>Whether the field has that attribute.</summary>
    public bool Has<T>() where T : Attribute => Info.IsDefined(typeof(T), true);

    public object? Get(object owner) => Info.GetValue(owner);

    public void Set(object owner, object? value) => Info.SetValue(owner, value);

    /// <summary>Returns a fast setter. It goes through the property of the same name if there is one, so that the owner notices the change.</summary>
    public Action<object, T> Setter<T>() => FieldAccess.Setter<T>(Info, Name);

    /// <summary>Returns a fast getter.</summary>
    public Func<object, T> Getter<T>() => FieldAccess.Getter<T>(Info);

    public override string ToString() => label ??= $"{Info.DeclaringType!.Name.Split('`')[0]}.{Name}";
    string? label;

    static string NameOf(FieldInfo field) =>
        field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
