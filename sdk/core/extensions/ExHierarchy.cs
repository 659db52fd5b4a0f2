namespace Vantor.SDK;

/// <summary>Walks trees of <see cref="IHierarchy{T"/>} nodes. A null node has neither parents nor children.</summary>
public static class ExHierarchy
{
    /// <summary>From the nearest to the root.</summary>
    public static IEnumerable<T> EnumerateParents<T>(this T _hierarchy, bool _includeSelf) where T : class, IHierarchy<T>
    {
        if (_hierarchy == null)
            yield break;
        for (var node = _includeSelf ? _hierarchy : _hierarchy.Parent; node != null; node = node.Parent)
            yield return node;
    }

    public static T GetRoot<T>(this T _hierarchy) where T : class, IHierarchy<T>
    {
        T root = null;
        foreach (var node in EnumerateParents(_hierarchy, true))
            root = node;
        return root;
    }

    /// <summary>Enumerates the descendants depth first, each node before its children.</summary>
    public static IEnumerable<T> EnumerableChildren<T>(this T _hierarchy, bool _recursive) where T : class, IHierarchy<T>
    {
        for (var i = 0; i < _hierarchy?.Count; i++)
        {
            var child = _hierarchy.GetChild(i);
            yield return child;
            if (!_recursive)
                continue;
            foreach (var below in EnumerableChildren(child, true))
                yield return below;
        }
    }

    public static bool IsChildOf<T>(this T _parent, T _child) where T : class, IHierarchy<T>
    {
        if (_parent == null || _child == null)
            return false;
        foreach (var node in EnumerateParents(_child, false))
            if (node.Equals(_parent))
                return true;
        foreach (var node in EnumerableChildren(_parent, true))
            if (node.Equals(_child))
                return true;
        return false;
    }
}
