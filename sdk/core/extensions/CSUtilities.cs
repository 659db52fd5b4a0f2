namespace Vantor.SDK;

/// <summary>Splits stored class names into their parts.</summary>
public static class CSUtilities
{
    /// <summary>The namespace is null when the name has none.</summary>
    public static void SeparateFullName(string _name, out string _type, out string _namespace)
    {
        var dot = _name.LastIndexOf('.');
        _type = _name[(dot + 1)..];
        _namespace = dot < 0 ? null : _name[..dot];
    }

    /// <summary>Also returns the classes that a nested class lies in, the outermost first.</summary>
    public static void SeparateFullNameWithHierarchy(string _name, out string _type, out string _namespace, out string[] _parentClasses)
    {
        SeparateFullName(_name, out _type, out _namespace);
        var classes = _type.Split('+');
        _parentClasses = classes[..^1];
        _type = classes[^1];
    }

    /// <summary>The assembly keeps its leading blank. It is null unless the name has all five parts.</summary>
    public static void SeparateAssemblyQualifiedName(string _name, out string _type, out string _namespace, out string _assembly, out string[] _parentClasses)
    {
        var parts = _name.Split(',');
        var isWhole = parts.Length == 5;
        _assembly = isWhole ? parts[1] : null;
        SeparateFullNameWithHierarchy(isWhole ? parts[0] : _name, out _type, out _namespace, out _parentClasses);
    }
}
