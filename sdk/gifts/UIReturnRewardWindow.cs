namespace Vantor.SDK;

/// <summary>Greets a player who has been away for long. It waits a while for a video, so that it can offer to double the gift.</summary>
public class UIReturnRewardWindow : WindowBase, IViewModel
{
    const string SaveKey = "returnReward";
    const long SecondsPerDay = 86400;

    [Stored] Button takeReward, doubleReward;
    [Stored] bool collectAtClosing = true;
    [Stored] Item[] rewardItems = [];
    [Stored] string adTag = "welcome_back_x2";
    [Stored, Description("the whole days of absence after which it opens")] int daysCount = 10;
    [Stored, Description("the most seconds that it waits for a video")] long cooldown = 240;

    Moment startTime;

    // The days on which the game was saved.
    readonly TimesGiven visits = new();

    // The gift is earned and not yet taken. It waits over a restart.
    bool isDue;

    public BDList<Item> Rewards { get; } = new();
    public BDBool RewardTaken { get; } = new();

    public override void OnOpen()
    {
        Rewards.Replace(rewardItems);
        RewardTaken.Value = false;
    }

    public override void OnClose()
    {
        if (collectAtClosing && Player.Current.IsLoaded)
            Collect(1);
        isDue = false;
    }

    public void TakeReward() => Take(1);

    /// <summary>Gives it twice after a watched video.</summary>
    public void DoubleReward() => AdsVantor.ShowRewardVideo(isWatched =>
    {
        if (isWatched && this != null)
            Take(2);
    }, adTag);

    protected override void WhenCreated()
    {
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Serialize, Deserialize);
        Player.OnLoadFinished += PlayerOnLoadFinished;
        Player.OnUnload += OnUnload;
        takeReward.Clicks.Add(TakeReward);
        if (doubleReward != null)
            doubleReward.Clicks.Add(DoubleReward);
        if (rewardItems.Length == 0)
            EngineLog.Error("[UIReturnRewardWindow]: Не указаны награды для окна возвращения в игру", this);
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(SaveKey);
        Player.OnLoadFinished -= PlayerOnLoadFinished;
        Player.OnUnload -= OnUnload;
        CancelOpening();
        base.WhenDestroyed();
    }

    void PlayerOnLoadFinished(Player player, bool isFirst)
    {
        if (!player.IsCurrent || !player.Loaded)
            return;
        if ((Clocks.DateTimeNow - player.LastSave).Days >= daysCount
            && !visits.Exists(time => Clocks.time - time is >= 0 and var absence && absence < daysCount * SecondsPerDay))
            isDue = true;
        if (isDue)
            TryShowUI();
    }

    JsonObject Serialize(Player player)
    {
        // A visit under a clock that is behind would replace the later ones, and the player would seem to have been away once it is right again.
        if (!visits.Exists(static time => Clocks.time - time < SecondsPerDay / 2) && !visits.IsAhead)
            visits.Add();
        return new() { ["visits"] = visits.Serialize(), ["due"] = isDue };
    }

    void Deserialize(Player player, JsonObject data)
    {
        isDue = data.Get("due", false);
        visits.Deserialize(data.Get<JsonArray>("visits"), Clocks.ToTime(data.Get("latest", 0L)));
    }

    // The window closes without paying. The next load opens it again if that profile is owed the gift.
    void OnUnload(Player player)
    {
        CancelOpening();
        if (player.IsCurrent)
            Close(true);
    }

    void CancelOpening()
    {
        StopWaiting();
        Delay.RemoveQueue(SceneObject);
    }

    void TryShowUI()
    {
        if (doubleReward == null || AdsVantor.RewardVideoReady(adTag))
        {
            ShowUI();
            return;
        }

        if (startTime == 0 || startTime + cooldown < Clocks.time)
            startTime = Clocks.time;
        StopWaiting();
        Clocks.OnTick += ClocksOnTick;
        AdsVantor.OnVideoReady += TryShowUI;
    }

    void ClocksOnTick()
    {
        if (startTime + cooldown < Clocks.time)
            ShowUI();
    }

    void StopWaiting()
    {
        Clocks.OnTick -= ClocksOnTick;
        AdsVantor.OnVideoReady -= TryShowUI;
    }

    void ShowUI()
    {
        StopWaiting();
        Delay.CallInQueueLate(() => Open(), SceneObject, 0, [new QueueConditionRestrictions(), new QueueConditionWindows()]);
    }

    void Take(int increaseCoef)
    {
        Collect(increaseCoef);
        Close();
    }

    void Collect(int increaseCoef)
    {
        if (RewardTaken.Value)
            return;
        (RewardTaken.Value, isDue) = (true, false);
        foreach (var item in rewardItems)
            PlayerItems.Current.AddItem(item.id, item.Count * increaseCoef, SceneObject, ProcessMethod.NoCheck);
    }
}
