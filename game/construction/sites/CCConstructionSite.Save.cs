namespace Vantor.Game;

// The progress is always saved. A site that was added while the game ran also saves all its fields.
public partial class CCConstructionSite
{
    const string ShopPackKey = "sp";

    (string Key, List<Item> Items)[] ItemLists => [(nameof(price), price), (nameof(depositedItems), depositedItems), (nameof(buildRewards), buildRewards)];

    public override JsonObject SerializeState()
    {
        var state = this.WriteProgress();
        state[ShopPackKey] = shopPackID;
        return state;
    }

    public override void DeserializeState(JsonObject data)
    {
        if (data == null)
            return;
        (depositedItems, endTime, repaired) = ExConstructionSite.ReadProgress(data);
        (underConstruction, shopPackID) = (endTime > 0, data.Get(ShopPackKey, -1));
    }

    public override object SerializeData()
    {
        var data = JsonObject.FromJson(StoredFields.ToJson(this));
        foreach (var (key, items) in ItemLists)
            data[key] = new JsonArray(items.ConvertAll(static item => (object)new JsonObject { ["_id"] = item.id, ["count"] = item.Count }));
        return data;
    }

    public override void DeserializeData(object data)
    {
        var fields = data is JsonObject json ? new JsonObject(json) : data is string { Length: > 0 } text ? JsonObject.FromJson(text) : [];
        foreach (var (key, items) in ItemLists)
        {
            foreach (var element in fields.Get<JsonArray>(key) ?? [])
                if (element is JsonObject saved)
                    items.Add(new Item(saved.Get("_id", 0), saved.Get("count", 0d)));
            fields.Remove(key);
        }
        base.DeserializeData(fields);
    }

    /// <summary>Replaces what an older save says about the design of the site by that of the present one. Call it before this site is added.</summary>
    public void RemoveRedundantDeserialization(CCConstructionSite existing)
    {
        (price, buildRewards, buildDuration) = (existing.price, existing.buildRewards, existing.buildDuration);
        (neededPlayerLevel, description, additionalConditions) = (existing.neededPlayerLevel, existing.description, existing.additionalConditions);
        repaired |= existing.repaired;
    }
}
