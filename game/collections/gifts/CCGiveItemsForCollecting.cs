namespace Vantor.Game;

/// <summary>Pays a reward for every so many gained items with certain tags.</summary>
public class CCGiveItemsForCollecting : CCGiveItems
{
    [ItemTagMask, Description("the tags of the items that count")]
    public int TagMask = -1;

    [Stored, Description("how many items earn one reward")]
    int targetCount;

    double counter;

    public override bool SpendEnough() => counter >= targetCount;

    public override void Flush() => counter = 0;

    public override JsonObject Serialize() => new() { ["c"] = counter, ["cd"] = new JsonArray() };

    public override void DeserializeLegacy(string json)
    {
        var saved = JsonObject.FromJson(json);
        if (saved.Get<JsonArray>("cd") != null)
            counter = saved.Get("c", 0d);
    }

    protected override bool Count(ItemData item, double delta)
    {
        if ((item.TagMask & TagMask) <= 0)
            return false;
        counter += PlayerItems.Gained(delta);
        return true;
    }
}
