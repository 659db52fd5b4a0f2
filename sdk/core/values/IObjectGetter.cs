namespace Vantor.SDK;

/// <summary>Stands for a scene object, which may change.</summary>
public interface IObjectGetter
{
    event Action OnGameObjectChanged;

    SceneObject GetGameObject();
}
