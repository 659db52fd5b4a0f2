namespace Vantor.SDK;

/// <summary>When it is enabled, it chooses the mode whose number is how many of some buildings the player has. Ruins do not count.</summary>
public class EntitySpySwitcher : SceneComponent
{
    [Stored, Description("the building types; a type that stands twice needs two buildings")] EntityData.Reference[] ownerIds = [];
    [Stored, Description("stops counting at the first type that the player lacks")] bool stepLogic;
    [Stored, Description("its mode is the number of buildings, up to its last mode")] ModeSwitcher modeSwitcher;

    /// <summary>Whether the entity is of that type and does not wait for its repair or construction.</summary>
    internal static bool IsWorking(EntityBase entity, EntityData.Reference type) =>
        entity.EntityData.ID == type.ID && entity.isComplete && entity.CurrentEntityState != EntityState.BROKEN && !entity.IsRuined;

    protected override void WhenEnabled() => modeSwitcher.Mode = Math.Min(CountBuildings(), modeSwitcher.Count - 1);

    protected override void WhenDisabled() => modeSwitcher.Mode = 0;

    int CountBuildings()
    {
        List<EntityBase> candidates = PlayerEntities.Current == null ? [] : [.. PlayerEntities.Current.GetEntities()];
        var count = 0;
        foreach (var type in ownerIds)
        {
            if (candidates.Remove(candidates.Find(entity => IsWorking(entity, type))))
                count++;
            else if (stepLogic)
                break;
        }
        return count;
    }
}
