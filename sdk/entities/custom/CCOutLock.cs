namespace Vantor.SDK;

/// <summary>Lets other modules lock an entity, for purposes that are named by keys.</summary>
public class CCOutLock : CustomComponent<CCOutLock>
{
    [Description("stands in for an empty key")]
    public string defaultKey = "lock";

    /// <summary>A handler that returns true locks the entity.</summary>
    public event Func<string, bool> IsLocked;

    /// <summary>Everything is locked until the profile has loaded.</summary>
    public bool CheckLock(string key) =>
        Player.Current == null || !Player.Current.IsLoaded || IsLocked.Execute(string.IsNullOrWhiteSpace(key) ? defaultKey : key);
}
