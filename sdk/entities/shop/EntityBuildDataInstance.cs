namespace Vantor.SDK;

/// <summary>A shop pack with the price for a player who owns a certain number of the type.</summary>
public class EntityBuildDataInstance : EntityBuildData
{
    public EntityBuildDataInstance(EntityBuildData source, int entityCount)
    {
        Source = source;
        maxSelfCount = source.maxSelfCount;
        FinalizePrice = source.FinalizePrice;
        time = source.time;
        Rewards = source.Rewards;
        level = source.level;
        PopulationRequired = source.PopulationRequired;
        Parent = source.Parent;
        minParentCount = source.minParentCount;
        var addition = source.AdditionalPrice?.Evaluate(new Expression.Arg("C", entityCount)) ?? 0;
        Item = new Item(source.Item.id, source.Item.Count + addition);
    }

    public EntityBuildData Source { get; }

    protected override EntityBuildData Original => Source;
}
