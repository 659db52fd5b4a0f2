/*
 * Names the types and categories that a repair applies to, and collects the player's matching
 * entities into a new list, which callers can walk while they move or destroy entities.
 */
namespace Vantor.SDK;

/// <summary>A repair that concerns the entities of some types or categories.</summary>
public abstract class VCEntityPack : VCPackBase
{
    [Category] public int[] Categories = [0];
    public EntityData[] Entities = [];

    internal List<EntityBase> SelectByType(Player player)
    {
        var found = new List<EntityBase>();
        foreach (var type in Entities)
            found.AddRange(player.Entities().GetEntities(type));
        return found;
    }

    internal List<EntityBase> SelectByCategory(Player player)
    {
        var found = new List<EntityBase>();
        foreach (var category in Categories)
            found.AddRange(player.Entities().GetEntities(category));
        return found;
    }
}
