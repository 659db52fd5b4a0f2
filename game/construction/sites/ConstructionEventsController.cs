namespace Vantor.Game;

/// <summary>Saves the events of scenes, and also reads the older form in which an event and its site stood side by side in an array.</summary>
[PlayerStoredOptional]
public class ConstructionEventsController : EventsController
{
    const string FixKey = "_fix";

    public override JsonObject SerializeScene()
    {
        var data = base.SerializeScene() ?? [];
        data[FixKey] = true;
        return data;
    }

    public override void DeserializeScene(JsonObject json)
    {
        var events = new JsonObject(json ?? []);
        if (!events.Remove(FixKey))
            foreach (var (guid, value) in json ?? [])
                if (value is JsonArray { Count: > 0 } older)
                    events[guid] = Join(older);
        base.DeserializeScene(events);
    }

    static JsonObject Join(JsonArray older)
    {
        var saved = new JsonObject(older[0] as JsonObject ?? []);
        if (older is [_, JsonObject site, ..])
            saved[ConstructionSite.SaveKey] = site;
        return saved;
    }
}
