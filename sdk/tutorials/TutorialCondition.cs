namespace Vantor.SDK;

/// <summary>A stage that waits until something is true.</summary>
public abstract class TutorialCondition : TutorialStage
{
    public override int GetCost() => 1;
}
