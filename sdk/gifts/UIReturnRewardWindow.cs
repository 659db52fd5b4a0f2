using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>Greets a player who has been away for long. It waits a while for a video, so that it can offer to double the gift.</summary>
public class UIReturnRewardWindow : WindowBase, IViewModel
{
    [Stored] Button takeReward, doubleReward;
    [Stored] bool collectAtClosing = true;
    [Stored] Item[] rewardItems = [];
    [Stored] string adTag = "welcome_back_x2";
    [Stored, Description("the whole days of absence after which it opens")] int daysCount = 10;
    [Stored, Description("the most seconds that it waits for a video")] long cooldown = 240;

    long startTime;

    public BDList<Item> Rewards { get; } = new();
    public BDBool RewardTaken { get; } = new();

    public override void OnOpen()
    {
        Rewards.Replace(rewardItems);
        RewardTaken.Value = false;
    }

    public override void OnClose()
    {
        if (collectAtClosing)
            Collect(1);
    }

    protected override void WhenCreated()
    {
        Player.OnLoadFinished += PlayerOnLoadFinished;
        takeReward.Clicks.Add(() => Take(1));
        if (doubleReward != null)
            doubleReward.Clicks.Add(DoubleReward);
        if (rewardItems.Length == 0)
            EngineLog.Error("[UIReturnRewardWindow]: Не указаны награды для окна возвращения в игру", this);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= PlayerOnLoadFinished;
        StopWaiting();
        Delay.RemoveQueue(SceneObject);
        base.WhenDestroyed();
    }

    void PlayerOnLoadFinished(Player player, bool isFirst)
    {
        if (player.IsCurrent && player.Loaded && (Clocks.DateTimeNow - player.LastSave).Days >= daysCount)
            TryShowUI();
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

    void DoubleReward() => AdsVantor.ShowRewardVideo(isWatched =>
    {
        if (isWatched && this != null)
            Take(2);
    }, adTag);

    void Take(int increaseCoef)
    {
        Collect(increaseCoef);
        Close();
    }

    void Collect(int increaseCoef)
    {
        if (RewardTaken.Value)
            return;
        RewardTaken.Value = true;
        foreach (var item in rewardItems)
            PlayerItems.Current.AddItem(item.id, item.Count * increaseCoef, SceneObject, ProcessMethod.NoCheck);
    }
}
