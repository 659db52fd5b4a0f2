namespace Vantor.SDK;

/// <summary>A component that handles long presses on its world object.</summary>
public interface IClickChargeable
{
    SceneObject gameObject => ((SceneComponent)this).SceneObject;
    Transform transform => ((SceneComponent)this).Transform;

    void OnTapCharged();
}
