namespace Vantor.SDK;

/// <summary>Notes the level and some item counts at each load and save, so that the summary of a pushed copy fits the stored profile.</summary>
public static class SaveDataWrapper
{
    public const string LevelKey = "level";

    static readonly Dictionary<string, string> dict = [];
    static bool subscribed;
    static string level;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Init()
    {
        if (subscribed)
            return;
        subscribed = true;
        Player.OnAfterLoaded += OnLoaded;
        Player.OnSaved += OnSaved;
        PlayerNetwork.SaveData += ProfileSaveData;
    }

    public static Dictionary<string, string> ProfileSaveData(Player player)
    {
        var summary = new Dictionary<string, string>();
        if (player == null)
            return summary;
        if (NetworkConfig.SaveDataUseLevel)
            summary[LevelKey] = level;
        foreach (var (name, count) in dict)
            summary[name] = count;
        return summary;
    }

    static void OnLoaded(Player player, bool firstLoad) => OnSaved(player);

    static void OnSaved(Player player)
    {
        if (!player.IsCurrent)
            return;
        level = player.level.ToString(CultureInfo.InvariantCulture);
        dict.Clear();
        foreach (var name in NetworkConfig.SaveDataItems)
            dict[name] = PlayerItems.Get(player).ItemCount(name).ToString(CultureInfo.InvariantCulture);
    }
}
