namespace Vantor.SDK;

/// <summary>Finds scene objects and their parts.</summary>
public static class ExGameObject
{
    /// <summary>A new component with the values of another one.</summary>
    public static SceneComponent AddComponent(this SceneObject go, SceneComponent _clonnedComponent) =>
        go.Add(_clonnedComponent.GetType()).CopyValues(_clonnedComponent);

    /// <summary>The first direct child of that name.</summary>
    public static SceneObject FindChild(this SceneObject _go, string _name)
    {
        if (_go == null)
            return null;
        for (var i = 0; i < _go.Transform.ChildCount; i++)
            if (_go.Transform.Child(i).SceneObject is var child && child.ObjectName == _name)
                return child;
        return null;
    }

    /// <summary>
    /// Returns the first object of that name, including this one. Inactive objects and their children are skipped.
    /// </summary>
    public static SceneObject FindChildGameObject(this SceneObject go, string withName)
    {
        foreach (var place in go.GetAllBelow<Transform>())
            if (place.SceneObject.ObjectName == withName)
                return place.SceneObject;
        return null;
    }

    /// <summary>All names from the root to here, joined by dots.</summary>
    public static string NameInHierarchy(this SceneObject _object) => _object == null ? "" : NameInHierarchy(_object.Transform);

    public static string NameInHierarchy(this Transform _transform)
    {
        var name = "";
        for (var at = _transform; at != null; at = at.Parent)
            name = name == "" ? at.SceneObject.ObjectName : $"{at.SceneObject.ObjectName}.{name}";
        return name;
    }

    /// <summary>Finds the scene object that the value is, belongs to or wraps. Returns false if there is none.</summary>
    public static bool TryGetGameObject(object _object, out SceneObject _go)
    {
        _go = _object switch
        {
            SceneObject own => own,
            SceneComponent component => component.SceneObject,
            IObjectGetter getter => getter.GetGameObject(),
            _ => null,
        };
        return _go != null;
    }

    /// <summary>The component of that class, added if there is none.</summary>
    public static T GetComponentForced<T>(this SceneObject _object) where T : SceneComponent =>
        _object.Get<T>() is { } present ? present : _object.Add<T>();

    public static T GetComponentInChildren<T>(this SceneObject _obj, bool _includeInactive) where T : class => _obj.GetBelow<T>(_includeInactive);
}
