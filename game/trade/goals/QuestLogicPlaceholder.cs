namespace Vantor.Game;

/// <summary>An empty objective, which completes as soon as it starts.</summary>
public class QuestLogicPlaceholder : QuestLogic
{
    public override void Show() { }

    protected override void OnStart() => Complete();

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, "", false);
}
