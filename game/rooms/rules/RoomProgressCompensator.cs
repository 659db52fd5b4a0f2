namespace Vantor.Game;

/// <summary>Works out what a player's progress in rooms that have been remade is worth.</summary>
public class RoomProgressCompensator : SceneComponent
{
    [Stored, Description("the rooms as they were before the update")] RoomInfo[] legacyRooms = [];
    [Stored, Description("paid for a step, a look or a room that has no price of its own")] Item[] videoPrice = [];

    readonly List<Item> compensation = [];

    /// <summary>Adds the worth of one saved room. Returns false when it is not one of the old rooms.</summary>
    public bool TryAdd(string name, JsonObject data)
    {
        if (Array.FindLast(legacyRooms, room => room.name == name) is not { } info)
            return false;
        if (data.Get("lastRewardingStep", 0) == info.steps)
            Add(info.reward);
        foreach (var (item, look) in data.Get<JsonObject>("state") ?? [])
            AddStep(info, item, look is string { Length: > 0 });
        foreach (var element in data.Get<JsonArray>("unlock") ?? [])
            if (element is JsonObject record && info.Find(record.Get("item", ""), record.Get("var", "")) is { isLocked: true } bought)
                Add(bought.price);
        return true;
    }

    /// <summary>Returns the collected items with their counts rounded up.</summary>
    public List<Item> GetCompensation() => compensation.ConvertAll(static item => new Item(item.id, Math.Ceiling(item.Count)));

    public void Clear() => compensation.Clear();

    /// <summary>An item with a look is worth clearing it away and its free look, whichever look the player chose.</summary>
    void AddStep(RoomInfo info, string item, bool hasLook)
    {
        var variant = (hasLook ? Array.FindLast(info.stages, stage => stage.name == item && !stage.isLocked)?.variant : null) ?? "";
        if (info.Find(item, variant) is not { } paid)
            return;
        if (variant != "" && info.Find(item, "") is { } clearing)
            Add(clearing.price);
        Add(paid.price);
    }

    void Add(Item[] items) => Item.AddItemsToListWithoutDuplicates(items is { Length: > 0 } ? items : videoPrice, compensation);

    public class RoomInfo
    {
        [Description("the name under which the old room was saved")]
        public string name = "";
        [Description("its number of stages")]
        public int steps;
        [Description("paid when the old room was complete")]
        public Item[] reward = [];
        public StageInfo[] stages = [];

        public StageInfo Find(string item, string variant) => Array.FindLast(stages, stage => stage.name == item && stage.variant == variant);
    }

    public class StageInfo
    {
        [Description("an item of the old room")]
        public string name = "";
        [Description("one of its looks, or empty for the step that cleared it away")]
        public string variant = "";
        [Description("the look cost items or a video")]
        public bool isLocked;
        public Item[] price = [];
    }
}
