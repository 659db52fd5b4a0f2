namespace Vantor.SDK;

/// <summary>Holds one settings object of each class for all piles.</summary>
[Settings]
public class PilePreferences : Settings<PilePreferences>
{
    [Stored] List<PileGlobalSettings> dataSettings = [];

    /// <summary>Returns the settings of that class, and creates them if there are none. If two have the same class, the later one wins.</summary>
    public T Get<T>() where T : PileGlobalSettings, new()
    {
        if (dataSettings.FindLast(static one => one?.GetType() == typeof(T)) is T known)
            return known;
        var made = new T();
        dataSettings.Add(made);
        return made;
    }
}
