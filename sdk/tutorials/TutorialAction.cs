namespace Vantor.SDK;

/// <summary>A stage that does something and asks nothing of the player.</summary>
public abstract class TutorialAction : TutorialStage
{
    public override int GetCost() => 0;
}
