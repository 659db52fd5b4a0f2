using System.Reflection;

namespace Vantor.SDK;

/// <summary>A stored reference to one of the public static fields of the derived class.</summary>
public abstract class CustomIndex<T> : ICustomIndex, IMadeFromText where T : class
{
    [Stored] string key;

    protected CustomIndex() { }

    /// <summary>Null when the name fits no field.</summary>
    public T Get() => string.IsNullOrEmpty(key) ? null
        : GetType().GetField(key, BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)?.GetValue(null) as T;

    void IMadeFromText.MakeFromText(string text)
    {
        key = text;
        if (Get() == null)
            throw new FormatException($"'{text}' is no choice of {GetType().Name}");
    }
}
