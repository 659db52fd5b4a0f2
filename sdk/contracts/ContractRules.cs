namespace Vantor.SDK;

/// <summary>What contracts and their tasks do alike.</summary>
static class ContractRules
{
    public static Expression.Arg Level => new("L", Player.Current.level);

    /// <summary>The rewards at the player's level. Those whose formula gives nothing yet are left out.</summary>
    public static List<Item> Evaluate(List<ItemDynamic> rewards) => rewards.ConvertAll(reward => reward.AsItem(Level)).FindAll(item => item.Count > 0);

    /// <summary>Reads a condition that nobody is watching.</summary>
    public static bool Ask(ICondition condition)
    {
        condition.Init();
        var isTrue = condition.IsTrue;
        condition.DeInit();
        return isTrue;
    }
}
