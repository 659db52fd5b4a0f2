namespace Vantor.SDK;

/// <summary>Rules that price areas by formulas: C is the number of areas that are open or paid for, S the area's space, T all space bought so far.</summary>
public class AreaInfoBySize : AreaInfoController
{
    [Description("counts are formulas of C, S and T")]
    public List<ItemDynamic> areaPrice = [];

    [Description("seconds, as a formula of C, S and T")]
    public Expression UnlockTime = new("(S + T/50) * 180");

    [Description("counts are formulas of S")]
    public List<ItemDynamic> areaReward = [];

    public static float TotalSpaceUnlocked
    {
        get
        {
            float space = 0;
            foreach (var area in AreaManager.Instance.AreasUnlocked)
                if (!area.UnlockedByDefault)
                    space += area.Space;
            foreach (var area in BeingOpened)
                space += area.Space;
            return space;
        }
    }

    public override List<Item> GetAreaPrice(Area area, List<Item> customPrice)
    {
        if (customPrice is { Count: > 0 })
            return customPrice;
        var arguments = ArgumentsFor(area);
        return areaPrice.ConvertAll(item => item.AsItem(arguments)).FindAll(static item => item.Count > 0);
    }

    public override List<Item> GetAreaReward(Area area, List<Item> customReward) =>
        customReward is { Count: > 0 } ? customReward : areaReward.ConvertAll(item => item.AsItem(new Expression.Arg("S", area.Space)));

    public override int GetAreaUnlockTime(Area area, int customTime) => customTime >= 0 ? customTime : (int)UnlockTime.Evaluate(ArgumentsFor(area));

    static Expression.Arg[] ArgumentsFor(Area area) => [new("C", OpenedCount), new("S", area.Space), new("T", TotalSpaceUnlocked)];
}
