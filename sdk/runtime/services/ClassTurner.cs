namespace Vantor.SDK;

/// <summary>Switches its object off, or removes it, when another component does not exist in this build.</summary>
public class ClassTurner : SceneComponent
{
    [Stored, Description("what happens to its object when the component is missing")] ActionType actionType;
    [Stored, Description("the component whose absence is tested")] SceneComponent _object;

    public enum ActionType : byte
    {
        None = 0,
        Deactivate = 1,
        Destruy = 2,
    }

    protected override void WhenStarted()
    {
        if (_object != null)
            return;
        if (actionType == ActionType.Destruy)
            EngineObject.Destroy(SceneObject);
        else if (actionType == ActionType.Deactivate)
            SceneObject.SetActive(false);
    }
}
