/*
 * Runs a daily gift on a counter of days. CollectReward marks the day as taken, records the time
 * and pays TodayRewards. Saving and loading check for a new day through OnDateChanged, which calls
 * MoveToNextDay unless a gift was already collected today. The same counter selects from
 * dailyRewards after wrapping to their number, and from weeklyRewards by its exact value. Effects
 * switch the days between normal and alternative rewards.
 */
namespace Vantor.SDK;

/// <summary>
/// A building that gives one gift a day. Its counter moves on by one when the game's day changes, however long the player was away.
/// </summary>
public class EntityDaily : EntityBase
{
    const long SecondsPerDay = 86400;

    [Stored, Description("given on every day")] ItemDynamic[] guaranteedEverydayList = [];
    [Stored, Description("while it is active, bonusList is given too")] EffectData bonusEffect;
    [Stored, Description("given too while bonusEffect is active")] ItemDynamic[] bonusList = [];
    [Stored, Description("while it is active, the days give their alternative rewards")] EffectData alternativeBonusEffect;
    [Stored, Description("the cycle of days")] DailyReward[] dailyRewards = [];
    [Stored, Description("further gifts on exact values of the counter")] DailyReward[] weeklyRewards = [];
    [Stored, Description("whether the counter starts again after the last of the further gifts")] bool resetOnWeeklyRewards = true;
    [Stored, Description("whether a gift waits until it is taken")] bool needToCollectReward;
    [Stored] bool savePlayerOnCollectionRewards = true;
    [Stored] string adTag = "daily_bonus";

    readonly TimesGiven collections = new();

    public event Action OnBeforeCollected, OnCollected;

    /// <summary>The day has moved on.</summary>
    public event Action OnDataUpdate;

    public int CurrentDay { get; private set; } = 1;
    public bool IsCollected { get; set; }
    public bool NeedToCollectReward => needToCollectReward;
    public string AdTag => adTag;
    public DailyReward[] DailyRewards => dailyRewards;
    public DailyReward[] WeeklyRewards => weeklyRewards;
    /// <summary>
    /// Wraps the counter to the number of daily rewards: with 7 of them, counter 9 gives day 2.
    /// </summary>
    public int CurrentDayClamped => DailyRewardUtils.ClampNumber(CurrentDay, dailyRewards.Length);
    public bool IsBroken => CurrentEntityState == EntityState.BROKEN || IsRuined;

    public List<Item> TodayRewards
    {
        get
        {
            List<Item> rewards = [.. ItemDynamic.AsItems(guaranteedEverydayList, DailyReward.ExpressionArguments)];
            if (bonusEffect != null && bonusEffect.IsActive)
                rewards.AddRange(ItemDynamic.AsItems(bonusList, DailyReward.ExpressionArguments));
            // Only the first entry for the wrapped day counts, and a day without an entry adds
            // nothing. With 7 daily rewards, counter 14 gives day 7 here, while the loop below
            // looks for a further gift on exactly 14.
            rewards.AddRange(Array.Find(dailyRewards, reward => reward.Day == CurrentDayClamped)?.Rewards ?? []);
            foreach (var weekly in weeklyRewards)
                if (weekly.Day == CurrentDay)
                    rewards.AddRange(weekly.Rewards);
            return rewards;
        }
    }

    public override void Init()
    {
        base.Init();
        Player.OnLoadFinished += OnLoadFinished;
        PlayerEffects.OnEffectStart += OnEffectChanged;
        PlayerEffects.OnEffectFinish += OnEffectChanged;
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        // These events outlive the entity, and a handler left behind would go on being called for
        // a destroyed building.
        Player.OnLoadFinished -= OnLoadFinished;
        PlayerEffects.OnEffectStart -= OnEffectChanged;
        PlayerEffects.OnEffectFinish -= OnEffectChanged;
        base.Destroy(isClearing, removeViewObject);
    }

    /// <param name="weeklyRewardsTag">When given, the reward windows with these tags show the items.</param>
    public void CollectReward(string[] weeklyRewardsTag = null)
    {
        if (IsCollected)
            return;
        // Set before any handler runs, so that a nested call cannot pay twice. The time must be
        // recorded before the save below, because Serialize moves on a collected day that has no
        // collection today.
        IsCollected = true;
        collections.Add();
        OnBeforeCollected?.Invoke();
        // Read after OnBeforeCollected, so that changes made by its handlers count, and kept so
        // that the items shown are those paid.
        var rewards = TodayRewards;
        PlayerItems.Current.AddItems(rewards, ViewGameObject, ProcessMethod.NoCheck);
        if (weeklyRewardsTag != null)
            RewardController.RewardRequest([.. rewards], ViewGameObject, weeklyRewardsTag);
        OnCollected?.Invoke();
        if (savePlayerOnCollectionRewards)
            Player.TrySave(true);
    }

    public void MoveToNextDay()
    {
        // A gift that waits to be taken holds the counter on its day.
        if (needToCollectReward && !IsCollected)
            return;
        // The cycle ends when no further gift lies ahead. With gifts on 7, 14 and 28, counter 27
        // moves to 28 and 28 goes back to 1. With no such gifts the counter just keeps growing.
        var isCycleOver = resetOnWeeklyRewards && weeklyRewards.Length > 0 && Array.TrueForAll(weeklyRewards, reward => reward.Day <= CurrentDay);
        CurrentDay = isCycleOver ? 1 : CurrentDay + 1;
        IsCollected = false;
        OnDataUpdate?.Invoke();
    }

    public override JsonObject Serialize()
    {
        // Runs before the values are written, so that the save holds the new day. A collected gift
        // is checked even without a date change, in case it was taken on an earlier day.
        if (Player.IsDateChangedNow || IsCollected)
            OnDateChanged();
        var data = base.Serialize();
        (data["dr_ic"], data["dr_cd"], data["dr_lt"]) = (IsCollected, CurrentDay, collections.Serialize());
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        (IsCollected, CurrentDay) = (_data.Get("dr_ic", false), _data.Get("dr_cd", 1));
        // Older games kept only the last day.
        collections.Deserialize(_data.Get<JsonArray>("dr_lt"), _data.Get("dr_ld", 0L) is > 0 and var day ? (day + 1) * SecondsPerDay : 0);
        // Needs the restored counter and collections, so it comes last.
        if (Player.IsDateChangedInScene || IsCollected)
            OnDateChanged();
    }

    void OnDateChanged()
    {
        // Moves one step however many days have passed: a gift taken at counter 3 and a return
        // three days later give 4, not 6.
        if (!collections.Exists(static time => Player.DayOf(time) == Player.DayOf(Clocks.time)))
            MoveToNextDay();
    }

    void OnLoadFinished(Player player, bool isFirstLoad) => OnEffectChanged(null);

    /// <summary>
    /// The argument is not used: the state is read afresh, so a finished load can pass null, and
    /// effects that were active before it are picked up.
    /// </summary>
    void OnEffectChanged(EffectData effect)
    {
        var isActive = alternativeBonusEffect != null && alternativeBonusEffect.IsActive;
        // The joined array is new but holds the same DailyReward objects, so the flags reach both
        // lists.
        foreach (var reward in (DailyReward[])[.. dailyRewards, .. weeklyRewards])
            reward.UseAlternativeReward = isActive;
    }
}
