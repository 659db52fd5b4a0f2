/*
 * Describes a tree node and by default enumerates its direct children, not deeper ones, reading
 * Count and GetChild at each step.
 */
namespace Vantor.SDK;

/// <summary>A node of a tree.</summary>
public interface IHierarchy<T> : IEnumerable<T> where T : class, IHierarchy<T>
{
    T Parent { get; set; }
    int Count { get; }
    T GetChild(int _index);

    IEnumerator<T> IEnumerable<T>.GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return GetChild(i);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
