namespace Vantor.Game;

public partial class EntityDelivery
{
    const string AnnouncedKey = "ann";

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["dr"] = DroppedRequests.ToString(CultureInfo.InvariantCulture);
        data["art"] = arriveTime.ToString(CultureInfo.InvariantCulture);
        data["avt"] = availableTime.ToString(CultureInfo.InvariantCulture);
        data["ft"] = wasFirstTasks;
        data["sc"] = SendCount;
        data["rew"] = new JsonArray(Array.ConvertAll(Array.FindAll(Requests, static request => request != null), SerializeRequest));
        data["sct"] = SendCountToday;
        data["tpr"] = TasksCurrent;
        if (currentSeasonData != null)
            data["sn"] = currentSeasonData.SeasonName;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        DroppedRequests = _data.Get<byte>("dr");
        arrival = _data.Get<Moment>("art");
        availability = _data.Get<Moment>("avt");
        wasFirstTasks = _data.Get<bool>("ft");
        SendCount = _data.Get<int>("sc");
        SendCountToday = Player.IsDateChangedInScene ? 0 : _data.Get<int>("sct");
        TasksCurrent = _data.Get<int>("tpr");
        if (_data.Get<string>("sn") is var seasonName && !string.IsNullOrWhiteSpace(seasonName))
            currentSeasonData = Array.FindLast(seasonData, season => season.SeasonName == seasonName) ?? currentSeasonData;
        if (currentSeasonData != null && SeasonManager.AreKnown && SeasonManager.Active.IsClosed(currentSeasonData.SeasonName))
            currentSeasonData = null;
        DeserializeRequests(_data);
    }

    /// <summary>A slot without a usable record gets an order without a target, which the controller's next check replaces.</summary>
    public void DeserializeRequests(JsonObject data)
    {
        var saved = data.Get<JsonArray>("rew") ?? [];
        var count = BoxCount;
        if (saved.Count > count && !checkTargetAvailability)
            EngineLog.Warning($"{this} has {count} slots, but {saved.Count} orders were saved. Those that are handed in are kept.", this);
        Requests = new QuestInfo[Math.Max(saved.Count, count)];
        if (saved.Count == 0)
            return;
        for (var i = 0; i < saved.Count; i++)
            if (saved[i] is JsonObject record)
            {
                Requests[i] = Player.Tasks().RestoreQuest(record);
                if (record.Get<bool>(AnnouncedKey))
                    Announced.Add(Requests[i]);
            }
        for (var i = 0; i < Requests.Length; i++)
        {
            if (Requests[i] is { questGiver: >= 0 } || IsHandedIn(Requests[i]))
                continue;
            Player.Tasks().QuestCancel(Requests[i]);
            Requests[i] = DefaultRequestGenerator.Generate();
            CallOnGenerateTasks();
        }
    }

    object SerializeRequest(QuestInfo request)
    {
        var record = request.Serialize();
        // An order leaves out a time that is over. Without one, a free slot would wait for the next reward instead of being refilled.
        if (request is { State: QuestState.None, time: >= 0 })
            record.TryAdd("tm", 0);
        if (Announced.Contains(request))
            record[AnnouncedKey] = true;
        return record;
    }
}
