namespace Vantor.SDK;

/// <summary>A renewable item whose numbers are formulas. L is the player's level; B is 1 while the manager's effect is active.</summary>
public class RenewableItem : RenewableItemBase
{
    [Stored, Description("it refills up to this count")] Expression maxCount = new("3");
    [Stored, Description("what a new player has")] Expression startCount = new("3");
    [Stored, Description("the seconds for one unit")] Expression cooldown = new("7200");

    protected override void Evaluate(Expression.Arg[] arguments)
    {
        MaxCount = maxCount.Evaluate(arguments);
        StartCount = startCount.Evaluate(arguments);
        Cooldown = cooldown.EvaluateToInt(arguments);
    }
}
