namespace Vantor.SDK;

/// <summary>Saves which areas of a scene are open, and the timers of those that are being opened.</summary>
public class AreaSavedata : PlayerStored<AreaSavedata>
{
    public new const string NameShort = "zn", NameFull = "Zones";

    /// <summary>Saved entries that fit no area. They are written back as they were.</summary>
    readonly List<object> unread = [];

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    public override JsonObject SerializeScene()
    {
        if (AreaManager.Instance == null)
            return null;
        var saved = new JsonArray();
        foreach (var area in AreaManager.Instance.Areas)
            if (area.Serialize() is { } entry)
                saved.Add(entry);
        saved.AddRange(unread);
        return saved.Count == 0 ? null : new() { ["o"] = saved };
    }

    public override void DeserializeScene(JsonObject _data)
    {
        unread.Clear();
        if (AreaManager.Instance == null)
            return;
        var saved = _data?["o"] switch { null => [], JsonArray list => list, var damaged => new JsonArray { damaged } };
        Area.UnlockingBegin();
        try
        {
            AreaManager.Instance.Areas.ForEach(static area => area.BeforeDeserialize());
            for (var i = saved.Count - 1; i >= 0; i--)
                if (!Read(saved[i] as JsonObject))
                    unread.Insert(0, saved[i]);
        }
        finally
        {
            Area.UnlockingEnd();
        }
        if (unread.Count > 0)
            EngineLog.Warning($"These saved areas are unknown or damaged, and are kept as they are: {new JsonArray(unread).ToJson()}");
    }

    public override void DeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous) =>
        DeserializeScene(_previous == SerializationSystem.MultiScene ? _sceneData : _isMainScene ? _data : null);

    /// <summary>Returns true when it has logged an error.</summary>
    public override bool SelfTest()
    {
        var hasErrors = false;
        var steps = AreaManager.Controller is AreaInfoByOrder rules ? rules.OrderedInfo : [];
        for (var i = steps.Length - 1; i >= 0; i--)
        {
            Check(steps[i].Price, $"Zones. 1. Price of area with index {i}");
            Check(steps[i].Rewards, $"Zones. 2. Rewards of area with index {i}");
        }
        if (!hasErrors)
            EngineLog.Write("Zones is Ok.");
        return hasErrors;

        void Check(List<Item> items, string what)
        {
            foreach (var item in items)
                if (item?.Data == null)
                {
                    EngineLog.Error(what + " in AreaInfoByOrder contains null");
                    hasErrors = true;
                }
        }
    }

    static bool Read(JsonObject entry)
    {
        if (entry?["i"] is null or bool || !ExSystemObject.TryCast(entry["i"], out int id) || id < 0)
            return false;
        var area = AreaManager.GetArea(id);
        if (area != null)
        {
            area.Deserialize(entry);
            return true;
        }
        var successors = AreaManager.Instance.Areas.FindAll(other => other.OwnerIndex == id);
        successors.ForEach(static successor => successor.Set(true, true));
        return successors.Count > 0;
    }
}
