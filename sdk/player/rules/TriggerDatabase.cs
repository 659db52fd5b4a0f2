namespace Vantor.SDK;

/// <summary>The triggers that designers define, each of which gives goods or starts effects.</summary>
public class TriggerDatabase : Database<TriggerDatabase, TriggerData, TriggerDatabase.CategorySettings>
{
    public class CategorySettings : Settings;

    public static TriggerData GetTrigger(string name) => Get(name);

    /// <summary>Fires the trigger of that name; an unknown name is logged.</summary>
    public static void FireTrigger(string name, int power, ulong activations, SceneObject target)
    {
        var trigger = GetTrigger(name);
        if (trigger == null)
            EngineLog.Error($"There is no trigger '{name}'");
        else
            trigger.Fire(activations, power, target);
    }

    /// <summary>The names of all triggers.</summary>
    public static string[] GetIndex() => [.. GetSharedEntriesNameCacheGlobal().Keys];
}
