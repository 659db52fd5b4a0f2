namespace Vantor.Game;

/// <summary>Waits until the player has lifted a screw, or has put it down again.</summary>
public class TutorialConditionScrewLifted : TutorialCondition
{
    public bool IsLifted = true;

    protected override void Begin() => EnableUpdate();

    protected override void StageUpdate()
    {
        if (IsLifted == (Screw.Current != null))
            Complete();
    }
}
