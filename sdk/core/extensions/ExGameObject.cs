namespace Vantor.SDK;

/// <summary>Finds scene objects and their parts.</summary>
public static class ExGameObject
{
    /// <summary>The scene object that the value is, belongs to or stands for; false when there is none.</summary>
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
}
