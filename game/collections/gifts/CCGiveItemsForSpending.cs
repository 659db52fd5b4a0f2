namespace Vantor.Game;

/// <summary>Pays a reward each time the player has spent certain amounts of certain items.</summary>
public class CCGiveItemsForSpending : CCGiveItems
{
    [Stored, Description("what has to be spent for one reward")]
    List<Item> requests = [];

    // The spent amounts by item id.
    Dictionary<int, double> counters;

    public List<Item> Requests => requests;

    Dictionary<int, double> Counters
    {
        get
        {
            if (counters == null)
                Flush();
            return counters;
        }
    }

    public override bool SpendEnough() => requests.TrueForAll(request => Counters[request.id] >= request.Count);

    public override void Flush()
    {
        counters = [];
        foreach (var request in requests)
            counters[request.id] = 0;
    }

    public override JsonObject Serialize()
    {
        var saved = new JsonArray();
        foreach (var (id, spent) in Counters)
            saved.Add(new JsonObject { ["k"] = id, ["v"] = spent });
        return new JsonObject { ["cd"] = saved };
    }

    public override void DeserializeLegacy(string json)
    {
        foreach (var element in JsonObject.FromJson(json).Get<JsonArray>("cd") ?? [])
            if (element is JsonObject saved)
                Counters[saved.Get("k", 0)] = saved.Get("v", 0d);
    }

    protected override bool Count(ItemData item, double delta)
    {
        if (!Counters.ContainsKey(item.ID))
            return false;
        Counters[item.ID] += PlayerItems.Spent(delta);
        return true;
    }
}
