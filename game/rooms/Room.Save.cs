namespace Vantor.Game;

public partial class Room
{
    public void ToDefaultState()
    {
        foreach (var item in Data.items)
            itemState[item.name] = item.GotVariant(Data.defaultVariant) ? Data.defaultVariant : "";
        roomUnlock = Data.defaultUnlock;
        nextRewardingStep = GetNextRewardingStep(0);
        haveProgress = false;
        unlocks.Clear();
        waitingPicks.Clear();
    }

    /// <summary>Also clears what <see cref="ToDefaultState"/> keeps, so that nothing passes from one profile to the next.</summary>
    internal void Reset()
    {
        ToDefaultState();
        (wasOpen, lastRewardingStep, CurrentSelectedVariant) = (false, 0, default);
    }

    public JsonObject Serialize()
    {
        // A stage that waits for its delay has been paid, so it is saved as finished.
        var looks = new Dictionary<string, string>(itemState);
        foreach (var pick in waitingPicks)
            WriteLooks(pick, looks);
        var state = new JsonObject();
        foreach (var (item, variant) in looks)
            if (variant != Data.defaultVariant)
                state[item] = variant;

        var data = new JsonObject();
        if (wasOpen)
            data["wasOpen"] = 1;
        data["state"] = state;
        data["unlock"] = new JsonArray(unlocks.ConvertAll(static record => record.Serialize()));
        if (roomUnlock && !Data.defaultUnlock)
            data["isUnlock"] = 1;
        data["lastRewardingStep"] = lastRewardingStep;
        data["haveProgress"] = haveProgress ? 1 : 0;
        return data;
    }

    /// <exception cref="FormatException">The looks or the unlocks are missing or unreadable.</exception>
    public void Deserialize(JsonObject data)
    {
        if (data == null)
            return;
        ToDefaultState();
        if (data["state"] is not JsonObject state || !data.TryGetValue("unlock", out var saved) || saved is not (null or JsonArray))
            throw new FormatException("A saved room needs the object \"state\" and the array \"unlock\".");
        var records = (JsonArray)saved ?? [];
        wasOpen = data.ContainsKey("wasOpen") || state.Count > 0;
        MakeUpForRemovedItems(ReadLooks(state));
        roomUnlock = Data.defaultUnlock || data.Get("isUnlock", 0) > 0;
        foreach (var element in records)
            if (element is JsonObject entry && new VariantUnlock(entry) is { item.Length: > 0, variant.Length: > 0 } record)
                unlocks.Add(record);

        // Older versions paid one reward for the whole room, and did not save "haveProgress".
        if (data.ContainsKey("reward"))
            (lastRewardingStep, nextRewardingStep) = (Data.stages.Count, -1);
        else
            SetLastRewardingStep(data.Get("lastRewardingStep", 0));
        if (data.Get("haveProgress", -1) < 0 && (state.Count > 0 || unlocks.Count > 0))
            haveProgress = roomUnlock = true;
    }

    /// <summary>Returns how many of the saved items the room no longer has.</summary>
    int ReadLooks(JsonObject state)
    {
        var removed = 0;
        foreach (var (name, value) in state)
        {
            if (value is not (null or string))
                throw new FormatException($"The saved look of \"{name}\" is not a text.");
            var look = (string)value ?? "";
            if (Data.GetItem(name) is not { } item)
                removed++;
            else
                itemState[name] = look is "" or RoomData.emptyVariant || item.GotVariant(look) ? look : FirstLookOf(name);
        }
        return removed;
    }

    /// <summary>For each saved item that no longer exists, an unfinished item of the room is renovated for free.</summary>
    void MakeUpForRemovedItems(int count)
    {
        var unfinished = Array.FindAll(Data.items, item => Data.GetStage(item.name) is { } stage && !StepComplete(stage));
        for (var i = 0; i < Math.Min(count, unfinished.Length); i++)
            foreach (var member in Data.GetGroup(unfinished[i].name)?.itemList ?? [])
                if (itemState.ContainsKey(member))
                    itemState[member] = FirstLookOf(unfinished[i].name);
    }

    string FirstLookOf(string item) => Data.GetVariants(item) is [var first, ..] ? first.name : "";
}
