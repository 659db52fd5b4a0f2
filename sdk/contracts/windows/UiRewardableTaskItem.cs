/*
 * Binds one row to a task and its contract, fills the texts, rewards and buttons, and then follows
 * the task's progress event until the row is bound again, deinitialized or destroyed. Those three
 * paths all go through Release, so the row listens to one task at most.
 */
namespace Vantor.SDK;

/// <summary>The row of one task of a contract.</summary>
public class UiRewardableTaskItem : GUIItem
{
    [Stored] Image iconImage;
    [Stored] Text titleText, descriptionText;
    [Stored] UIValueSlider taskProgressBar;
    [Stored] GUIList rewardsList;
    [Stored] Button collectRewardsButton, showButton;
    [Stored] UIVideoButton doubleRewardsButton, updateTaskButton;
    [Stored] ModeSwitcher taskStateModeSwitcher;

    RewardableContract parentContract;

    public RewardableTask Task { get; private set; }

    public void Init(RewardableTask task, RewardableContract contract)
    {
        // Must run before Task is replaced, because Release unsubscribes from the task that the
        // property still holds. Otherwise a reused row would go on drawing the old task's
        // progress.
        Release();
        Init();
        (Task, parentContract) = (task, contract);
        taskStateModeSwitcher.Mode = (int)task.TaskState;
        doubleRewardsButton.Init(task.Rewards, () => contract.CompleteTask(task.TaskId), task.DoubleRewardAdvertisementTag);
        updateTaskButton.Init(() => contract.UpdateTask(task), task.UpdateTaskAdvertisementTag);
        iconImage.Sprite = task.TaskIcon;
        titleText.text = task.TaskName;
        descriptionText.text = task.TaskDescription;
        rewardsList.ShowItems(task.Rewards);
        ShowProgress(task);
        task.OnTaskProgressChanged += ShowProgress;
    }

    public override void Deinit()
    {
        Release();
        base.Deinit();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Added once at creation and reads the fields at the click, so it serves whichever task
        // the row holds then.
        collectRewardsButton.Clicks.Add(() => parentContract.CompleteTask(Task?.TaskId));
        if (showButton != null)
            showButton.Clicks.Add(Show);
    }

    protected override void WhenDestroyed()
    {
        Release();
        base.WhenDestroyed();
    }

    void Show()
    {
        if (Task is { TaskState: RewardableTaskState.Active } task)
            UIQuestObjective.Lead(task.CompleteConditionProgressable.Show, task.TaskDescription);
    }

    /// <summary>
    /// Progress beyond the target is capped: 12 of 10 is drawn as 10 of 10.
    /// </summary>
    void ShowProgress(RewardableTask task) => taskProgressBar.Set(Math.Min(task.CurrentProgress, task.TargetProgress), task.TargetProgress, true);

    void Release()
    {
        if (Task != null)
            Task.OnTaskProgressChanged -= ShowProgress;
        Task = null;
    }
}
