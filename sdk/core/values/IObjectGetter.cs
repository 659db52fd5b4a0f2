namespace Vantor.SDK;

/// <summary>Provides a scene object, which may change.</summary>
public interface IObjectGetter : IDirectConvertible<SceneObject>, IDirectConvertible<Transform>
{
    event Action OnGameObjectChanged;

    SceneObject GetGameObject();

    SceneObject IDirectConvertible<SceneObject>.ConvertToValue() => GetGameObject();

    Transform IDirectConvertible<Transform>.ConvertToValue() => GetGameObject() is var found && found != null ? found.Transform : null;
}
