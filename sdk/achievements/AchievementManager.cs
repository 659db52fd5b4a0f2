/*
 * Keeps one Achievement for each id in play, and loads and saves them with the player. Deserialize
 * restores the saved ones, and Init, run after the player has loaded, adds the missing ones,
 * starts their counting and reports their standing. Between OnActivated and OnDeactivated it
 * listens to the static events of Achievement, raises its own in turn, reports steps to the games
 * service and, with autoCollectReward, claims rewards at once.
 */
namespace Vantor.SDK;

/// <summary>Owns the player's achievements, passes their events on, and reports their progress to the games service.</summary>
public class AchievementManager : PlayerStored<AchievementManager>
{
    public new const string NameShort = "ac", NameFull = "Achievements";

    [Stored, Description("the player level from which they are shown")] int appearLevel = 1;
    [Stored] bool autoCollectReward;
    [Stored, Id(typeof(AchievementDatabase)), Description("the achievements in play")] int[] achievementIds = [];

    readonly Dictionary<int, Achievement> achievements = [];

    public static event Action<Achievement> OnStepsChanged, OnUnlocked, OnCompleted, OnRewardReady, OnRewardReceived;

    public IReadOnlyDictionary<int, Achievement> Achievements => achievements;
    public int AppearLevel => appearLevel;
    public bool IsAvailable => Player.level >= appearLevel;

    /// <summary>
    /// An id that is not in play is ignored, here and in the three methods below.
    /// </summary>
    public void Unlock(int id) => achievements.GetValueOrDefault(id)?.TryUnlock(false);
    public void Increment(int id, int stepsToIncrement) => achievements.GetValueOrDefault(id)?.Increment(stepsToIncrement);
    public void Set(int id, int steps) => achievements.GetValueOrDefault(id)?.Set(steps);
    public void Discard(int id) => achievements.GetValueOrDefault(id)?.Discard();

    /// <summary>The highest level index whose reward waits, or -1.</summary>
    public int GetRewardReadyLevel()
    {
        var highest = -1;
        foreach (var achievement in achievements.Values)
            if (achievement.IsRewardReady)
                highest = Math.Max(highest, achievement.LevelIndex);
        return highest;
    }

    public override bool IsMultiplayer() => true;

    public override JsonObject Serialize()
    {
        var list = new JsonArray();
        foreach (var (id, achievement) in achievements)
            list.Add(new JsonObject { ["id"] = id, ["data"] = achievement.Serialize() });
        return new() { ["list"] = list };
    }

    public override void Deserialize(JsonObject _data)
    {
        // Only the current player's achievements are read; for another profile the dictionary is
        // left as it is.
        if (!Player.IsCurrent)
            return;
        Clear();
        // Serialize writes "list" even when it is empty, so only saves without that key go through
        // the conversion.
        foreach (var element in _data.Get<JsonArray>("list") ?? ConvertLegacy(_data))
        {
            var id = (element as JsonObject).Get("id", 0);
            // Dropped when the id is no longer in play or its database entry is gone; of two
            // records with the same id the first one stays.
            if (!achievementIds.Contains(id) || new Achievement((element as JsonObject).Get<JsonObject>("data")) is not { Data: not null } achievement)
                EngineLog.Warning($"The saved achievement {id} no longer exists, and is dropped.");
            else
                achievements.TryAdd(id, achievement);
        }
    }

    public override void OnActivated()
    {
        // Unsubscribing first keeps a second activation from doubling the handlers; removing one
        // that is not there does nothing.
        OnDeactivated();
        if (!Player.IsCurrent)
            return;
        Player.OnAfterLoaded += Init;
        Achievement.OnStepsChanged += RelaySteps;
        Achievement.OnUnlocked += RelayUnlocked;
        Achievement.OnCompleted += RelayCompleted;
        Achievement.OnRewardReady += RelayRewardReady;
        Achievement.OnRewardReceived += RelayRewardReceived;
    }

    public override void OnDeactivated()
    {
        Player.OnAfterLoaded -= Init;
        Achievement.OnStepsChanged -= RelaySteps;
        Achievement.OnUnlocked -= RelayUnlocked;
        Achievement.OnCompleted -= RelayCompleted;
        Achievement.OnRewardReady -= RelayRewardReady;
        Achievement.OnRewardReceived -= RelayRewardReceived;
    }

    /// <summary>Nothing that happens while the next profile is read may count.</summary>
    public override void Unload()
    {
        // This only stops the counting; progress and observers stay until Clear.
        foreach (var achievement in achievements.Values)
            achievement.Deinit();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // The events are static and would go on calling a destroyed manager.
        OnDeactivated();
    }

    /// <summary>
    /// Endless achievements have the empty id, so they are never reported.
    /// </summary>
    static bool CanReport(Achievement achievement) => achievement.SocialID.Count() > 0 && Services.Games.IsSignedIn;

    static void Report(double percent, AchievementLevel level)
    {
        // A level may have ids for other platforms but none for this one, and is then skipped.
        if (level.SocialID.Get() is var id && !string.IsNullOrWhiteSpace(id))
            Services.Games.ReportProgress(id, Math.Min(percent, 100));
    }

    static void ReportProgress(Achievement achievement)
    {
        if (!CanReport(achievement))
            return;
        // The 100d forces floating point: 3 of 8 steps give 37.5, where whole numbers would give
        // 37.
        var percent = achievement.Steps * 100d / achievement.MaxSteps;
        // A secret achievement is not reported before its goal is met, so the service does not
        // reveal it early.
        if (percent >= 100 || !achievement.IsHidden)
            Report(percent, achievement.Level);
    }

    static void ReportFullProgress(Achievement achievement)
    {
        if (!CanReport(achievement))
            return;
        // At level index 2 this reports levels 0 and 1 as full, then the current one by its steps,
        // which makes up for levels passed while signed out.
        for (var i = 0; i < achievement.LevelIndex; i++)
            Report(100, achievement.AllLevels[i]);
        ReportProgress(achievement);
    }

    void Init(Player player, bool isFirstLoad)
    {
        // Saved achievements are already in the dictionary, so only new ids start from zero.
        foreach (var id in achievementIds)
            if (!achievements.ContainsKey(id) && AchievementDatabase.Get(id) != null)
                achievements[id] = new Achievement(id);
        foreach (var (id, achievement) in achievements)
        {
            achievement.Order = Array.LastIndexOf(achievementIds, id);
            // Stops an observer left from an earlier load before Init starts it again.
            achievement.Deinit();
            achievement.Init();
            // Loading raises no events, so a reward that was already waiting in the save has to be
            // collected here.
            if (autoCollectReward && achievement.IsRewardReady)
                achievement.GetReward(null);
            ReportFullProgress(achievement);
        }
    }

    void Clear()
    {
        foreach (var achievement in achievements.Values)
            achievement.Dispose();
        achievements.Clear();
    }

    /// <summary>Older saves have three flat keys for each position in the list of ids.</summary>
    JsonArray ConvertLegacy(JsonObject data)
    {
        var list = new JsonArray();
        for (var i = 0; i < achievementIds.Length; i++)
        {
            var (id, steps, level) = (achievementIds[i], data.Get($"{i}_p", -1), data.Get($"{i}_l", -1));
            // Missing keys read as -1, which marks a position without saved progress.
            if (steps < 0 || level < 0)
                continue;
            // An unclaimed level 2 gets "rew" 1, the last level whose reward was taken; a claimed
            // one gets 2.
            var record = new JsonObject { ["id"] = id, ["stp"] = steps, ["lvl"] = level, ["rew"] = data.Get($"{i}_r", false) ? level : level - 1 };
            list.Add(new JsonObject { ["id"] = id, ["data"] = record });
        }
        return list;
    }

    void RelaySteps(Achievement achievement)
    {
        OnStepsChanged.Execute(achievement);
        // The level has not moved on yet, so reaching the goal reports the passed level at 100
        // percent.
        ReportProgress(achievement);
    }

    void RelayRewardReady(Achievement achievement)
    {
        OnRewardReady.Execute(achievement);
        // The level is passed inside this call, before the TryUnlock that raised the event returns
        // false.
        if (autoCollectReward)
            achievement.GetReward(null);
    }

    void RelayUnlocked(Achievement achievement) => OnUnlocked.Execute(achievement);
    void RelayCompleted(Achievement achievement) => OnCompleted.Execute(achievement);
    void RelayRewardReceived(Achievement achievement) => OnRewardReceived.Execute(achievement);
}
