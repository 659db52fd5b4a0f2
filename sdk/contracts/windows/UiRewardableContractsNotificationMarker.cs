/*
 * Adds up the completed tasks of unlocked contracts, plus one for each such contract that is done
 * as a whole, and shows the sum; at zero the switcher goes to Hidden.
 */
namespace Vantor.SDK;

/// <summary>Counts the rewards of contracts and tasks that wait.</summary>
public class UiRewardableContractsNotificationMarker : ContractsWatcher
{
    public enum DisplayMode
    {
        Hidden = 0,
        Default = 1,
    }

    [Stored] Text rewardsCountText;
    [Stored] ModeSwitcher viewModeSwitcher;

    public int GetRewardsCount()
    {
        var count = 0;
        foreach (var contract in Contracts)
        {
            if (!contract.IsUnlocked)
                continue;
            var finished = 0;
            foreach (var task in contract.ActiveTasks)
                finished += task.TaskState == RewardableTaskState.Completed ? 1 : 0;
            // The test for finished > 0 keeps a contract without active tasks from passing as
            // done, since 0 == 0. Three completed of three add 3 + 1 = 4.
            var isBoardDone = contract.ContractState == RewardableContractState.Completed || (finished > 0 && finished == contract.ActiveTasks.Count);
            count += finished + (isBoardDone ? 1 : 0);
        }
        return count;
    }

    protected override void Refresh()
    {
        var count = GetRewardsCount();
        rewardsCountText.text = count.ToString(CultureInfo.InvariantCulture);
        viewModeSwitcher.Mode = (int)(count > 0 ? DisplayMode.Default : DisplayMode.Hidden);
    }
}
