using System.ComponentModel;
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
            FormerNames = Array.ConvertAll((StoredAsAttribute[])field.GetCustomAttributes(typeof(StoredAsAttribute), false), static older => older.FormerName);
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
    internal TextFormAttribute? TextForm
    {
        get
        {
            if (!isFormKnown)
                (textForm, isFormKnown) = (Info.GetCustomAttribute<TextFormAttribute>(), true);
            return textForm;
        }
    }
    TextFormAttribute? textForm;
    bool isFormKnown;

    /// <summary>The short form in which its list may be written, or null.</summary>
    internal ListFormAttribute? ListForm
    {
        get
        {
            if (!isListFormKnown)
                (listForm, isListFormKnown) = (Kind is StoredKind.List or StoredKind.Array ? Info.GetCustomAttribute<ListFormAttribute>() : null, true);
            return listForm;
        }
    }
    ListFormAttribute? listForm;
    bool isListFormKnown;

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
