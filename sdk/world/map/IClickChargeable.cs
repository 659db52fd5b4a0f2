namespace Vantor.SDK;

/// <summary>A component that hears long presses on its object of the world.</summary>
public interface IClickChargeable
{
    SceneObject gameObject => ((SceneComponent)this).SceneObject;
    Transform transform => ((SceneComponent)this).Transform;

    void OnTapCharged();
}
