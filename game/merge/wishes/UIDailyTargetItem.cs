/*
 * Draws one quest and passes taps to its entity. Init stores the pair before the first Refresh,
 * and a later Refresh redraws the same pair in place. The button handlers read the fields at the
 * tap, so they follow the latest Init.
 */
namespace Vantor.Game;

/// <summary>One target in <see cref="UIDailyTargets"/>.</summary>
public class UIDailyTargetItem : GUIItem, IViewModel
{
    [Stored] ItemPrefab markedItemPrefab;
    [Stored] IconPrefab rewardItem;
    [Stored] Button doneButton, targetInfoButton, rewardInfoButton;
    [Stored, Description("mode 0 while pieces are missing, 1 when it can be completed, 2 when it is complete")] ModeSwitcher modeSwitcher;

    QuestInfo quest;
    EntityDailyTargets entity;

    public BDItem BdItem { get; } = new();

    public void Init(QuestInfo quest, EntityDailyTargets entity)
    {
        (this.quest, this.entity) = (quest, entity);
        Init();
        Refresh();
    }

    public void Refresh()
    {
        var task = quest.Tasks[0];
        var reward = quest.Rewards.First();
        // A complete target shows its full count, as its pieces have already been taken: for 3
        // asked it shows 3, even if the player now holds 0.
        if (markedItemPrefab != null)
            markedItemPrefab.Init(task.Data, task.Count, quest.IsComplete ? task.Count : PlayerItems.Current.ItemCount(task.id), true, false);
        BdItem.Value = task;
        rewardItem.SceneObject.SetActive(reward is not null);
        if (reward is not null)
            rewardItem.Init(reward.Icon, reward.Label);
        modeSwitcher.Mode = quest.IsComplete ? 2 : entity.QuestCanBeCompleted(quest) ? 1 : 0;
    }

    protected override void WhenCreated()
    {
        doneButton.Clicks.Add(() => entity.Complete(quest));
        targetInfoButton.Clicks.Add(() => entity.ShowHint(quest.Tasks[0]));
        if (rewardInfoButton != null)
            rewardInfoButton.Clicks.Add(() => entity.ShowHint(quest.Rewards[0]));
    }
}
