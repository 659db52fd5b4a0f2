namespace Vantor.SDK;

/// <summary>Waits until the pointer button is up, or down.</summary>
public class TutorialConditionOnMouseState : TutorialCondition
{
    public bool IsPressed;

    protected override void Begin()
    {
        EnableUpdate();
        StageUpdate();
    }

    protected override void StageUpdate()
    {
        if (Pointer.Held == IsPressed)
            Complete();
    }
}
