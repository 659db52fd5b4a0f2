#pragma warning disable VE0001 // The links of a tree stay valid while it is being destroyed.
namespace Vantor.Engine;

/// <summary>
/// Finds components by class, base class or interface. A search starts at the object itself and goes down depth first in child order, or up from the
/// nearest ancestor. Without `hidden`, inactive objects and their subtrees are skipped. A search down finds no stand-ins.
/// </summary>
public sealed partial class SceneObject
{
    /// <summary>Returns its first component of a type, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Returns its first component of a type, or null.</summary>
    public SceneComponent? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>Returns all its components of a type.</summary>
    public List<T> GetAll<T>() where T : class => Fill<T>(GetAll);

    /// <summary>Adds all its components of a kind to a list.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        foreach (var component in components)
            if (component is T found)
                into.Add(found);
    }

    /// <summary>Returns all its components of a type.</summary>
    public List<SceneComponent> GetAll(Type type) => OfType(type, GetAll<SceneComponent>());

    /// <summary>Returns the first component of a type on it or below it, or null.</summary>
    public T? GetBelow<T>(bool hidden = false) where T : class
    {
        if (hidden ? IsStandIn : !Counts)
            return null;
        if (Get<T>() is { } own)
            return own;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).SceneObject.GetBelow<T>(hidden) is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the first component of a type on it or below it, or null.</summary>
    public SceneComponent? GetBelow(Type type, bool hidden = false)
    {
        if (hidden ? IsStandIn : !Counts)
            return null;
        if (Get(type) is { } own)
            return own;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).SceneObject.GetBelow(type, hidden) is { } found)
                return found;
        return null;
    }

    /// <summary>All components of a kind on it and below it.</summary>
    public List<T> GetAllBelow<T>(bool hidden = false) where T : class
    {
        var all = new List<T>();
        GetAllBelow(all, hidden);
        return all;
    }

    /// <summary>Adds all components of a kind on it and below it to a list.</summary>
    public void GetAllBelow<T>(List<T> into, bool hidden = false) where T : class
    {
        if (hidden ? IsStandIn : !Counts)
            return;
        GetAll(into);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).SceneObject.GetAllBelow(into, hidden);
    }

    /// <summary>All components of a kind on it and below it.</summary>
    public List<SceneComponent> GetAllBelow(Type type, bool hidden = false) => OfType(type, GetAllBelow<SceneComponent>(hidden));

    /// <summary>Returns the nearest component of a type on it or above it, or null.</summary>
    public T? GetAbove<T>(bool hidden = false) where T : class
    {
        for (Transform? t = Transform; t is not null; t = t.ParentOrNone)
            if ((hidden || t.SceneObject.Counts) && t.SceneObject.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the nearest component of a type on it or above it, or null.</summary>
    public SceneComponent? GetAbove(Type type, bool hidden = false)
    {
        for (Transform? t = Transform; t is not null; t = t.ParentOrNone)
            if ((hidden || t.SceneObject.Counts) && t.SceneObject.Get(type) is { } found)
                return found;
        return null;
    }

    /// <summary>All components of a kind on it and above it, the nearest first.</summary>
    public List<T> GetAllAbove<T>(bool hidden = false) where T : class
    {
        var all = new List<T>();
        GetAllAbove(all, hidden);
        return all;
    }

    /// <summary>Adds all components of a kind on it and above it to a list, the nearest first.</summary>
    public void GetAllAbove<T>(List<T> into, bool hidden = false) where T : class
    {
        for (Transform? t = Transform; t is not null; t = t.ParentOrNone)
            if (hidden || t.SceneObject.Counts)
                t.SceneObject.GetAll(into);
    }

    /// <summary>All components of a kind on it and above it, the nearest first.</summary>
    public List<SceneComponent> GetAllAbove(Type type, bool hidden = false) => OfType(type, GetAllAbove<SceneComponent>(hidden));

    /// <summary>Returns the first component of a type in all scenes, or null.</summary>
    public static T? First<T>(bool hidden = false) where T : class
    {
        foreach (var tree in SceneTree.All)
            foreach (var root in tree.Roots)
                if (root.SceneObject.GetBelow<T>(hidden) is { } found)
                    return found;
        return null;
    }

    /// <summary>All components of a kind in all scenes.</summary>
    public static List<T> All<T>(bool hidden = false) where T : class
    {
        var all = new List<T>();
        foreach (var tree in SceneTree.All)
            foreach (var root in tree.Roots)
                root.SceneObject.GetAllBelow(all, hidden);
        return all;
    }

    /// <summary>Returns the first active object with a tag, or null.</summary>
    public static SceneObject? WithTag(string tag)
    {
        foreach (var tree in SceneTree.All)
            foreach (var root in tree.Roots)
                if (root.SceneObject.FindTag(tag) is { } found)
                    return found;
        return null;
    }

    /// <summary>Returns the first active object at a path of names joined by "/", from the root of any scene, or null.</summary>
    public static SceneObject? AtPath(string path)
    {
        int slash = path.IndexOf('/');
        string first = slash < 0 ? path : path[..slash];
        foreach (var tree in SceneTree.All)
            foreach (var root in tree.Roots)
            {
                if (!root.SceneObject.ActiveInTree || root.ObjectName != first)
                    continue;
                var found = slash < 0 ? root : root.Find(path[(slash + 1)..]);
                if (found != null && found.SceneObject.ActiveInTree)
                    return found.SceneObject;
            }
        return null;
    }

    /// <summary>Templates are never active, so their own ActiveSelf flag is used instead.</summary>
    bool Counts => ActiveInTree || (ActiveSelf && Tree is null);

    SceneObject? FindTag(string wanted)
    {
        if (!ActiveInTree)
            return null;
        if (tag == wanted)
            return this;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).SceneObject.FindTag(wanted) is { } found)
                return found;
        return null;
    }

    static List<T> Fill<T>(Action<List<T>> fill)
    {
        var list = new List<T>();
        fill(list);
        return list;
    }

    static List<SceneComponent> OfType(Type type, List<SceneComponent> all)
    {
        all.RemoveAll(component => !type.IsInstanceOfType(component));
        return all;
    }
}
