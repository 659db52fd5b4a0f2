using System.Buffers;

namespace Vantor.Engine;

/// <summary>
/// Arrays that grow with a mesh. When nobody sees the mesh, they go back to a common pool, so that hidden windows take less memory.
/// </summary>
static class SharedArrays
{
    /// <summary>The pool has no smaller arrays, but most pictures are a single quad. Only the first array of a mesh is smaller.</summary>
    const int Smallest = 16;

    /// <summary>Makes room for at least so many elements, and keeps those that are there.</summary>
    public static void Grow<T>(ref T[] array, int length)
    {
        var larger = length < Smallest && array.Length == 0 ? new T[length] : ArrayPool<T>.Shared.Rent(length);
        array.CopyTo(larger, 0);
        Return(ref array);
        array = larger;
    }

    /// <summary>Gives the array back and leaves an empty one.</summary>
    public static void Return<T>(ref T[] array)
    {
        if (array.Length >= Smallest)
            ArrayPool<T>.Shared.Return(array);
        array = [];
    }
}
