namespace Vantor.SDK;

/// <summary>What designers let happen in one go: goods given, effects started.</summary>
public class TriggerDatabase : Database<TriggerDatabase, TriggerData, TriggerDatabase.CategorySettings>
{
    public class CategorySettings : Settings;
}
