namespace Vantor.Game;

/// <summary>Converts old profiles, which marked a repaired building with a flag on its record, before they are read.</summary>
public class LegacyConverter : SceneComponent
{
    /// <summary>Changes the document in place. A record that cannot be converted is logged and stays as it is.</summary>
    public static JsonObject LegacyParser(PlayerStoredBase playerStored, JsonObject data)
    {
        if (playerStored is not PlayerEntities || data?.GetValueOrDefault("list") is not JsonArray records)
            return data;
        foreach (var record in records)
        {
            try
            {
                if (record is JsonObject entityData && entityData.Get("r", false))
                    ConvertToComponentRepairable(entityData);
            }
            catch (Exception e)
            {
                EngineLog.Error("[LegacyConverter] Error into old save transform process.\n" + e);
            }
        }
        return data;
    }

    public static void ConvertToComponentRepairable(JsonObject entityData)
    {
        var components = (entityData.GetValueOrDefault("cm") ?? new JsonObject()) as JsonObject
            ?? throw new InvalidDataException("The components of the record are not an object.");
        components["Repairable"] = new JsonObject { ["isr"] = true, ["rtm"] = 0L };
        entityData["cm"] = components;
    }

    protected override void WhenCreated() => Player.legacyParser += LegacyParser;

    protected override void WhenDestroyed() => Player.legacyParser -= LegacyParser;
}
