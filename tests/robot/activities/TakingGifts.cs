namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Takes what waits: the morning gift, medals, Selma's tasks and the gifts on the fence. It buys the second row when it can.</summary>
sealed class TakingGifts : Activity
{
    static RewardableContract Slate => RewardableContracts.Current.Contracts[0];

    static bool IsSlateReady => Slate.ContractState == RewardableContractState.Completed
        || Slate.ActiveTasks.Any(static task => task.TaskState == RewardableTaskState.Completed);

    public override void Ask(Needs needs)
    {
        foreach (var task in Slate.ActiveTasks)
            if (task is { TaskState: RewardableTaskState.Active, CompleteConditionProgressable: ConditionCollectItem { collectingItem.Data: var good } })
                needs.AddForQuest(good, Owned(good) + Math.Min(3, task.TargetProgress - task.CurrentProgress));
    }

    public override bool Act() => OpenMailbox() || TakeMedal() || TickSlate() || BuySecondRow() || UntieGift();

    bool OpenMailbox() => Usable<EntityDaily>() is [{ IsCollected: false } mailbox, ..] && Try("takes the morning gift", () =>
    {
        Hands.Tap(mailbox);
        Hands.Tap("Buttons/Take");
        return mailbox.IsCollected;
    });

    bool TakeMedal() => AchievementManager.Current.IsAvailable && AchievementManager.Current.GetRewardReadyLevel() >= 0 && Try("takes a medal", () =>
    {
        var before = AchievementManager.Current.Serialize().ToJson();
        Hands.Tap("Buttons/30-feats");
        Hands.Tap("Buttons/Take");
        return AchievementManager.Current.Serialize().ToJson() != before;
    });

    bool TickSlate() => IsSlateReady && Try("ticks off Selma's tasks", () =>
    {
        Hands.Tap("40-slate/Face");
        if (Hands.Find("Open") != null)
            Hands.Tap("Open");
        for (var taps = 0; taps < 4 && Hands.Find("Take") != null; taps++)
            Hands.Tap("Take");
        return !IsSlateReady || Hands.Window is not UiRewardableContractDetails;
    });

    bool BuySecondRow() => Seasons.Fence is { IsPurchased: false, CurrentLevel: >= 2 } pass && Owned(Item.Gem) >= pass.GoodBundle.GetPrice() && Try("buys the second row", () =>
    {
        Hands.Tap("offers/10-season");
        Hands.Tap("Body/Info");
        Hands.Tap("Body/Back");
        Hands.Tap("Body/Buy");
        Hands.Tap("Buttons/Buy");
        return pass.IsPurchased;
    });

    bool UntieGift() => Seasons.Fence is { CanCollectCount: > 0 and var waiting } pass && Try("takes a gift from the fence", () =>
    {
        Hands.Tap("offers/10-season");
        var window = Hands.Opened<UISeasonPass>().SceneObject;
        var gift = window.GetAllBelow<UISeasonPassReward>().Find(static cell => cell.IsReached && cell.IsUnlocked && !cell.IsRewarded);
        Hands.Tap(Hands.ScrollTo(window.GetBelow<ScrollView>(), () => gift.SceneObject));
        return pass.CanCollectCount < waiting;
    });
}
