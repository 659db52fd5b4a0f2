namespace Vantor.SDK;

/// <summary>Flag tests that read better than masks.</summary>
public static class ExEnum
{
    /// <summary>Also true for an empty set of flags.</summary>
    public static bool HasAllFlags<T>(this T _enum, T _flags) where T : struct, Enum => _enum.HasFlag(_flags);

    public static bool HasAnyFlags<T>(this T _enum, T _flags) where T : struct, Enum => (ToInt(_enum) & ToInt(_flags)) != 0;

    static int ToInt<T>(T value) where T : struct, Enum => Convert.ToInt32(value);
}
