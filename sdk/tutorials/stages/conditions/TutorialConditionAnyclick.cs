namespace Vantor.SDK;

/// <summary>Waits for any press, on the map or on the interface.</summary>
public class TutorialConditionAnyclick : TutorialCondition
{
    protected override void Begin() => GameCamera.OnPreClick += Pressed;

    protected override void End() => GameCamera.OnPreClick -= Pressed;

    void Pressed(bool isClicksAllowed) => Complete();
}
