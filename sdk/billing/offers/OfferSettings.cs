/*
 * Supplies the limits that a group works within, evaluating the three counts anew at each read, so
 * they need a current player and can change with the level.
 */
namespace Vantor.SDK;

/// <summary>How a group takes its offers in turn. The formulas see L, the player's level.</summary>
public class OfferSettings : Database.Settings
{
    [Stored, Description("saved games know the group by it; left out, by its place, which changes when entries are added before it")]
    int id = -1;

    [Stored, Description("offers of a lower priority start only when none of a higher one can")] bool usePriorityGrouping;
    [Stored, Description("new offers start until this many are active")] Expression minOfferCount = new("1");
    [Stored, Description("0 means no limit")] Expression maxOfferCount = new("0");
    [Stored, Description("so many offers that ended last are not picked")] Expression uniqueSequenceCount = new("0");
    [Stored, Description("seconds from the end of one offer to the next")] int cooldownTime = 86400;

    public int GroupID => id >= 0 ? id : FolderID;
    public bool UsePriorityGrouping => usePriorityGrouping;
    /// <summary>
    /// A result of 0 or less becomes int.MaxValue, so callers can compare with it without a special
    /// case.
    /// </summary>
    public int MaxOfferCount => Evaluate(maxOfferCount) is > 0 and var count ? count : int.MaxValue;
    /// <summary>
    /// Kept between 1 and the maximum: a minimum of 5 with a maximum of 3 gives 3, and a minimum of
    /// 0 gives 1.
    /// </summary>
    public int MinOfferCount => Math.Max(1, Math.Min(Evaluate(minOfferCount), MaxOfferCount));
    public int UniqueSequenceCount => Evaluate(uniqueSequenceCount);
    public int CooldownTime => cooldownTime;

    static int Evaluate(Expression formula) => formula.EvaluateToInt(new Expression.Arg("L", Player.Current.level));
}
