namespace Vantor.SDK;

/// <summary>
/// Switches an object on and off, or one component of it: `BindActiveStatus: { target: Body/Badge, owner: ShopWindow, key: HasNews }`.
/// It belongs on an object that stays on.
/// </summary>
public class BindActiveStatus : BindLabel<bool, EngineObject>
{
    protected override EngineObject FindTarget() => null;

    protected override void Render()
    {
        switch (target)
        {
            case SceneObject sceneObject:
                sceneObject.SetActive(Value);
                break;
            case Transform transform:
                transform.SceneObject.SetActive(Value);
                break;
            case SceneComponent component:
                component.Enabled = Value;
                break;
            default:
                EngineLog.Error($"Not supported type: {target.GetType()}");
                break;
        }
    }
}
