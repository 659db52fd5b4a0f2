namespace Vantor.SDK;

/// <summary>A shop pack: what the next entity of a type costs and requires, from a level on and up to a limit.</summary>
public class EntityBuildData
{
    [Description("the pack applies while the player owns fewer than this; negative for no limit")]
    public int maxSelfCount = -1;

    [Description("the base price")]
    public Item Item = new(0, 1);

    [Description("added to the price; C is the number that the player already owns")]
    public Expression AdditionalPrice;

    [Description("paid when the construction is finished")]
    public List<Item> FinalizePrice;

    [Description("the seconds that the construction takes")]
    public int time;

    public List<Item> Rewards = [];

    [Description("the player level that is required")]
    public int level = 1;

    public int PopulationRequired;

    [Description("a type of which the player must own minParentCount completed entities")]
    public EntityData Parent;

    [Description("how many completed entities of the type Parent the player must own")] public int minParentCount;

    /// <summary>The designers' pack that this one stands for.</summary>
    protected virtual EntityBuildData Original => this;

    public bool IsUnderLimit(int count) => maxSelfCount < 0 || count < maxSelfCount;

    /// <summary>A priced pack equals the pack that it was made from, and every other one made from that.</summary>
    public override bool Equals(object obj) => obj is EntityBuildData other && ReferenceEquals(Original, other.Original);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(Original);

    public override string ToString()
    {
        var problems = "";
        if (Item == null || Item.Data == null)
            problems += " Price is null!";
        if (Rewards.Exists(reward => reward == null || reward.Data == null))
            problems += " Reward is null!";
        var details = problems != "" ? problems : Item.Count == 0 ? " Free" : $" {Item.Count} {Item.Name} per unit";
        return $"Shop Pack (Level {level}, {(maxSelfCount < 1 ? "Infinite" : maxSelfCount)}){details}";
    }
}
