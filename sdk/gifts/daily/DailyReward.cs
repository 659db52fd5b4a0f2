/*
 * Holds the normal and the alternative gift of one day, and Rewards picks between them by a flag
 * that the owner sets. The formulas are worked out on each read, so the amounts follow the
 * player's current level.
 */
namespace Vantor.SDK;

/// <summary>The gift of one day. In its formulas L is the player's level.</summary>
public class DailyReward
{
    [Stored, Description("the first day is 1")] int day;
    [Stored] ItemDynamic[] rewards = [];
    [Stored, Description("given instead while the entity's alternative effect is active")] ItemDynamic[] alternativeRewards = [];

    bool useAlternativeRewards;

    public static Expression.Arg[] ExpressionArguments => [new("L", Player.Current.level)];

    public int Day
    {
        get => day;
        set => day = value;
    }

    public bool HasAlternativeRewards => alternativeRewards.Length > 0;

    public bool UseAlternativeReward
    {
        get => useAlternativeRewards;
        // Asking for alternatives where none are defined leaves the flag false, so Rewards falls
        // back to the normal gift instead of an empty one.
        set => useAlternativeRewards = value && HasAlternativeRewards;
    }

    public Item[] NormalRewards => ItemDynamic.AsItems(rewards, ExpressionArguments);
    public Item[] AlternativeRewards => ItemDynamic.AsItems(alternativeRewards, ExpressionArguments);
    public Item[] Rewards => useAlternativeRewards ? AlternativeRewards : NormalRewards;
}
