namespace Vantor.SDK;

/// <summary>The rows of the ad table, their counters and how they are saved.</summary>
public partial class AdsVantor
{
    /// <summary>The number of views reported for an unknown or unlimited tag.</summary>
    public const int Unlimited = 99;
    const int DefaultLTVDays = 7;
    const string Section = "ads", UpdateDateKey = "last_ads_update";

    static readonly AdTarget[] audiences = Enum.GetValues<AdTarget>();

    bool tagsLoaded, dataLoaded, hasCounters;
    JsonObject data;

    public static List<AdTag> Tags { get; } = [];

    /// <summary>Over how many days purchases are summed to find the player's audience.</summary>
    public static int LTVDays { get; private set; } = DefaultLTVDays;

    public static int CurrentUnitNum { get; private set; } = 1;

    public AdTag CurrentUnitTag => UnitTag(CurrentUnitNum);
    public AdTag NextUnitTag => UnitTag(CurrentUnitNum + 1);

    static string Today => Clocks.DateTimeNow.ToString("dd");

    /// <summary>The row of that name that fits the build, the player's audience and level; of several the narrowest audience. May be null.</summary>
    public static AdTag GetTag(string name)
    {
        var tag = FindTag(name);
        if (tag == null && Tags.Count > 0 && !HasRow(name))
            Log($"Error: {name} not found");
        return tag;
    }

    public static int GetLeftCount(string name) => instance == null ? 0 : LimitedTag(name)?.Left ?? Unlimited;

    /// <summary>The tag's views per day.</summary>
    public static int GetPoolSize(string name) => instance == null ? 0 : LimitedTag(name)?.value ?? Unlimited;

    public static void DecLeftCount(string name)
    {
        if (LimitedTag(name) is { Left: > 0 } tag)
            tag.DecLost();
    }

    /// <summary>Refills one tag, or all of them when the name is empty.</summary>
    public static void ResetPool(string _actionID = "")
    {
        if (string.IsNullOrWhiteSpace(_actionID))
            Tags.ForEach(tag => tag.Reset(0, 0));
        else
            GetTag(_actionID)?.Reset(0, 0);
    }

    public static void SwitchToNextUnit() => CurrentUnitNum++;

    /// <summary>Counts a view on the current ad unit and moves to the next unit when this one is spent.</summary>
    public static void UpdateUnit(bool pIsVideo)
    {
        if (!pIsVideo || UnitTag(CurrentUnitNum) is not { unlimited: false } unit)
            return;
        unit.DecLost();
        if (unit.Left < 1 && UnitTag(CurrentUnitNum + 1) != null)
            CurrentUnitNum++;
    }

    /// <summary>The id of the current ad unit, or null.</summary>
    public static string GetMyPlacement(bool pIsVideo) => pIsVideo ? UnitTag(CurrentUnitNum)?.Comment : null;

    /// <summary>Whether the player belongs to one of the audiences.</summary>
    public static bool InTarget(AdTarget target) =>
        target == AdTarget.All || Array.Exists(audiences, audience => (target & audience) != 0 && InAudience(audience));

    /// <summary>Adds rows. A row with the name, versions and audience of a known one replaces its settings and keeps its counters.</summary>
    public static void MergeTags(List<AdTag> rows)
    {
        foreach (var row in rows)
        {
            if (Tags.Find(tag => tag.tag == row.tag && tag.version == row.version && tag.target == row.target) is { } known)
            {
                known.UpdateFrom(row);
                continue;
            }
            row.Reset(0, 0);
            Tags.Add(row);
        }
    }

    /// <summary>Loads the table. The server is asked once a day, unless forced or in the diagnostic mode.</summary>
    public async void LoadSetup(bool pForce)
    {
        var reload = pForce || IsFirstCallToday() || Statistics.isFirstWaveLog;
        if (await AdTagLoader.GetTags(reload) is { Count: > 0 } rows)
            MergeTags(rows);
        else
            EngineLog.Error("---=== ADS SETUP IS EMPTY! ===---");
        Log("Tags loaded: " + Tags.Count);
        tagsLoaded = true;
        Init();
    }

    public JsonObject Serialize(Player player)
    {
        // While the table is still on its way, a save must keep the counters that the profile came with.
        if (!hasCounters)
            return data;
        var saved = new JsonObject();
        foreach (var row in Tags)
        {
            // Rows of one name share their keys; the row in use is the one that counts.
            var tag = FindTag(row.tag) ?? row;
            saved["left_" + tag.tag] = tag.Left;
            saved["last_" + tag.tag] = tag.LastView;
        }
        saved["unit_num"] = CurrentUnitNum;
        saved["day"] = Today;
        saved["sum"] = totalViews;
        return saved;
    }

    public void Deserialize(Player player, JsonObject section)
    {
        data = section;
        dataLoaded = true;
        Init();
    }

    /// <summary>Applies the saved counters once both the table and the profile have arrived. A later profile keeps the counters of this run.</summary>
    public void Init()
    {
        if (!dataLoaded || !tagsLoaded)
            return;
        dataLoaded = tagsLoaded = false;
        viewCount = data.Get("sum", 0);
        var ofToday = data.Get("day", "") == Today ? data : null;
        CurrentUnitNum = ofToday.Get("unit_num", 1);
        foreach (var tag in Tags)
            tag.Reset(ofToday.Get("left_" + tag.tag, 0), ofToday.Get("last_" + tag.tag, 0.0));

        var payersDays = GetTag("PAYERS_DAYS");
        LTVDays = payersDays?.value ?? DefaultLTVDays;
        Log((payersDays != null ? "LTV days: " : "LTV days not found. Set ") + LTVDays);
        data = null;
        hasCounters = true;
        // A source that asked for a video before the table came was turned down.
        LoadVideo();
        OnInitialized?.Invoke();
        Log("Deserialized");
    }

    public void CurrentBundleOnInfoCollector(ref string info)
    {
        var unit = CurrentUnitTag;
        info += $"\n{unit?.tag ?? "no unit"}: left {unit?.Left ?? -1}; LTV: {RecentValue()} ({LTVDays} days)\n";
    }

    /// <summary>Like <see cref="GetTag"/>, but it logs nothing.</summary>
    internal static AdTag FindTag(string name, bool ignoreMinLevel = false)
    {
        var level = Player.Current == null ? 0 : Player.Current.level;
        AdTag best = null;
        foreach (var tag in Tags)
        {
            if (tag.tag != name || !tag.AppliesTo(CurrentBundle.Version) || !InTarget(tag.target))
                continue;
            if ((level < tag.minLevel && !ignoreMinLevel) || (tag.maxLevel >= 1 && tag.maxLevel < level))
                continue;
            if (best == null || tag.target > best.target)
                best = tag;
        }
        return best;
    }

    static bool HasRow(string name) => Tags.Exists(tag => tag.tag == name);

    static AdTag LimitedTag(string name) => GetTag(name) is { unlimited: false } tag ? tag : null;

    static AdTag UnitTag(int number) => GetTag($"AD_UNIT_{number}_LIMIT");

    static float RecentValue() => PlayerValue.Current == null ? 0 : PlayerValue.Current.CrudeLTVDays(LTVDays);

    static bool InAudience(AdTarget audience) => audience switch
    {
        AdTarget.Free => RecentValue() < 0.01,
        AdTarget.Payer => RecentValue() > 0,
        AdTarget.VIP => PlayerValue.Current != null && PlayerValue.Current.SpendingCategory == PlayerValue.SpendingValue.CurrentSubscriber,
        AdTarget.Payer1 => RecentValue() >= 1,
        AdTarget.Payer2 => RecentValue() >= 2,
        AdTarget.Payer5 => RecentValue() >= 5,
        AdTarget.Payer10 => RecentValue() >= 10,
        AdTarget.Payer20 => RecentValue() >= 20,
        AdTarget.Payer50 => RecentValue() >= 50,
        AdTarget.Payer100 => RecentValue() >= 100,
        _ => true,
    };

    static bool IsFirstCallToday()
    {
        var today = Clocks.DateTimeNow.ToString("yyyy-MM-dd");
        if (NetworkConfig.AdsServerUrl.Length == 0 || Preferences.GetString(UpdateDateKey) == today)
            return false;
        Preferences.SetString(UpdateDateKey, today);
        return true;
    }
}
