using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>Compares values of any type.</summary>
public static class Equality
{
    /// <summary>
    /// Returns the same as the type's default comparer. For an enum, the runtime would first have to make and compile that, and a window that opens
    /// may use many enums for the first time.
    /// </summary>
    public static bool AreEqual<T>(T a, T b) => typeof(T).IsEnum && Unsafe.SizeOf<T>() == sizeof(int)
        ? Unsafe.As<T, int>(ref a) == Unsafe.As<T, int>(ref b)
        : EqualityComparer<T>.Default.Equals(a, b);
}
