/*
 * Adds only constructors to EntityProduction; a finished job is copied into a new drop, which
 * keeps its item and count but not its times.
 */
namespace Vantor.SDK;

/// <summary>A finished product that waits to be claimed.</summary>
public class EntityDrop : EntityProduction
{
    public EntityDrop() { }

    public EntityDrop(ItemCraftData recipe) : base(recipe) { }

    public EntityDrop(EntityProduction source) : base(source) { }

    public EntityDrop(EntityDrop source, double count) : base(source) => Count = count;

    public EntityDrop(ItemData item, double count) => (AsItem, Count) = (item, count);

    public EntityDrop(JsonObject data) => Deserialize(data);
}
