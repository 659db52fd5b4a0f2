namespace Vantor.SDK;

/// <summary>Waits for any press, on the map or on the interface. The rest of a double tap that ended a talk does not count.</summary>
public class TutorialConditionAnyclick : TutorialCondition
{
    protected override void Begin() => GameCamera.OnPreClick += Pressed;

    protected override void End() => GameCamera.OnPreClick -= Pressed;

    void Pressed(bool isClicksAllowed)
    {
        if (!PressGuard.IsLate)
            Complete();
    }
}
