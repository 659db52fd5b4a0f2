namespace Vantor.SDK;

/// <summary>A class that designers choose by its name. If no class has that name any more, the type is null.</summary>
public class TypeSerialized : IMadeFromText, IStored
{
    [Stored] string typeName = "";
    Type type;

    public TypeSerialized() { }

    public TypeSerialized(Type _type) => Type = _type;

    /// <summary>The class is looked up once the reference has been loaded.</summary>
    public TypeSerialized(string _typeName) => typeName = _typeName;

    public Type Type
    {
        get => type;
        set => (type, typeName) = (value, value?.FullName ?? "");
    }

    /// <summary>The stored name.</summary>
    public string AssemblyQualifiedName => typeName;

    public static Type GetType(TypeSerialized _type) => _type?.type;

    public static implicit operator Type(TypeSerialized _type) => _type?.type;

    public static explicit operator TypeSerialized(Type _type) => new(_type);

    public static bool operator ==(TypeSerialized f1, TypeSerialized f2) => GetType(f1) == GetType(f2);

    public static bool operator !=(TypeSerialized f1, TypeSerialized f2) => !(f1 == f2);

    /// <summary>A reference without a class equals null, and equals no other reference.</summary>
    public override bool Equals(object obj) =>
        obj == null ? type == null : obj is TypeSerialized { type: not null } other && other.type == type;

    public override int GetHashCode() => type?.GetHashCode() ?? -1;

    public override string ToString() => type?.Name ?? "";

    void IMadeFromText.MakeFromText(string text) =>
        Type = StoredClasses.Find(text, typeof(object), out var problem) ?? throw new FormatException(problem);

    void IStored.AfterLoaded() => type = string.IsNullOrEmpty(typeName) ? null : StoredClasses.Find(typeName, typeof(object), out _);
}
