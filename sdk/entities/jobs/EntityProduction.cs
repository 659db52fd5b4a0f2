/*
 * Keeps an item id and its resolved ItemData together with a count, as the base of jobs and drops.
 * Both property setters write the id and the data at once, so change them only through these.
 * Saving writes the id rather than the data, which lets an unknown item survive a load and the
 * next save.
 */
namespace Vantor.SDK;

/// <summary>An item with its count: what a job will make, or what waits to be claimed.</summary>
public class EntityProduction : ISerializable<JsonObject>
{
    public const int NoItem = -1;

    public double Count;

    int id = NoItem;
    ItemData asItem;

    public EntityProduction() { }

    public EntityProduction(EntityProduction source) => (id, asItem, Count) = (source.id, source.asItem, source.Count);

    public EntityProduction(ItemCraftData recipe) => (AsItem, Count) = (recipe.Item.Data, recipe.Item.Count);

    /// <summary>An unknown id is kept, and <see cref="AsItem"/> is then null.</summary>
    public int ID
    {
        get => id;
        set => (id, asItem) = (value, ItemDatabase.Get(value));
    }

    public ItemData AsItem
    {
        get => asItem;
        set => (id, asItem) = (value == null ? NoItem : value.ID, value);
    }

    public static implicit operator Item(EntityProduction production) => new(production.asItem, production.Count);

    public double GetCount() => Count;

    public virtual JsonObject Serialize()
    {
        var data = new JsonObject { ["i"] = id };
        // A count of 0 or less is left out, and Deserialize reads a missing count as 1.
        if (Count > 0)
            data["c"] = Count;
        return data;
    }

    public virtual void Deserialize(JsonObject data)
    {
        // Redirected ids are replaced on load, so the next save writes the new id.
        ID = ItemDatabase.GetRedirectedIDGlobal(data.Get("i", NoItem));
        if (id != NoItem && asItem == null)
            EngineLog.Warning($"A saved job or product is the unknown item {id}. It stays in the profile until it is claimed.");
        var count = data.Get("c", -1);
        Count = count < 0 ? 1 : count;
    }
}
