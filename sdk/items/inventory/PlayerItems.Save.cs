/*
 * Writes the inventory into the player's profile and restores it. Serialize builds one section per
 * storage and adds the ids of received items. Deserialize empties the storages, hands each section
 * to the storage of that name, and then lets the items go wherever they are bound now, so filters
 * may change between two saves. Records of unknown items or excessive amounts wait in unknownItems
 * and return to the profile with the next save.
 */
namespace Vantor.SDK;

// The inventory's section of the profile.
public partial class PlayerItems
{
    const double MostSaved = 1e12;

    // Saved amounts of items that this version does not know, and amounts that nobody can own. They are written back unchanged.
    readonly JsonArray unknownItems = [];

    /// <summary>An inventory has been read from a profile.</summary>
    public static event Action OnDeserialized;

    public override JsonObject Serialize()
    {
        var storages = Array.ConvertAll(Storages, static storage => storage.Serialize());
        // The held-back records go into the first section, whichever one they came from. ReadItems
        // sorts them out again at the next load.
        storages[0].Get<JsonArray>("i").AddRange(unknownItems);
        return new JsonObject { ["st"] = new JsonArray(storages), ["s"] = new JsonArray(shownItems.Select(static id => (object)id)) };
    }

    public override void BeforeDeserialize(JsonObject _data)
    {
        ClearStorages();
        shownItems.Clear();
    }

    public override void Deserialize(JsonObject _data)
    {
        // Clear also drops a storage's pending section, so this must happen before ReadStorages
        // hands the sections out.
        ClearStorages();
        // Otherwise a second load would hold the same records twice, and the next save would write
        // them twice.
        unknownItems.Clear();
        if (_data.Get<JsonArray>("st") is { } saved)
            ReadStorages(saved);
        else
            foreach (var item in itemsDefault)
                GetStorage(item.id).Add(item, ProcessMethod.NoCheck);
        ReadShownItems(_data.Get<JsonArray>("s"));
        OnDeserialized?.Invoke();
    }

    void ReadStorages(JsonArray saved)
    {
        var lost = new List<Item>();
        for (var i = saved.Count - 1; i >= 0; i--)
        {
            var section = saved[i] as JsonObject;
            var tag = section.Get("n", "");
            if (FindStorage(tag) is { } storage)
            {
                storage.BeforeDeserialize(section);
                continue;
            }
            EngineLog.Error("Storage with tag " + tag + " not found", this);
            lost.AddRange(ReadItems(section));
        }
        foreach (var storage in Storages)
            storage.DeserializeItems();
        AddItems(lost, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    /// <summary>Returns the valid amounts of a storage's section.</summary>
    List<Item> ReadItems(JsonObject section)
    {
        var items = new List<Item>();
        foreach (var record in section.Get<JsonArray>("i") ?? [])
        {
            var item = new Item(record as JsonObject);
            // Exactly 1e12 still passes, while 2e12 is kept as a record and not given to the
            // player.
            if (item.Data == null || item.Count > MostSaved)
            {
                EngineLog.Warning($"The profile holds {item.Count} of the item {item.id}, which is unknown or too many. They stay in the profile.", this);
                unknownItems.Add(record);
            }
            else if (IsValidGain(item.id, item.Count))
                items.Add(item);
        }
        return items;
    }

    void ReadShownItems(JsonArray saved)
    {
        if (saved is { Count: > 0 })
        {
            foreach (var id in saved)
                shownItems.Add(ItemDatabase.GetRedirectedIDGlobal(ExSystemObject.Cast(id, 0)));
            return;
        }
        // Without a saved list, these three and whatever the storages hold count as received, so
        // the storages must be filled first.
        shownItems.UnionWith([Item.ExperienceID, Item.GemID, Item.CoinID]);
        shownItems.Remove(-1);
        foreach (var storage in Storages)
            foreach (var item in storage.Items)
                shownItems.Add(item.id);
    }
}
