namespace Vantor.SDK;

/// <summary>Shows one contract with its tasks.</summary>
public class UiRewardableContractDetails : WindowBase
{
    [Stored, Description("leads to the list of contracts")] Button backButton;
    [Stored] UiRewardableContractInfoPanel activeContractInfoPanel;
    [Stored] UIValueSlider completeTasksProgressBar;
    [Stored] GUIList tasksList;
    [Stored, MayBeLeftOut, Description("takes the place of the tasks when none is left")] SceneObject noTasksNote;

    RewardableContract activeContract;

    protected override bool ClosesWithProfile => true;

    public bool Open(RewardableContract contract)
    {
        if (IsOpened)
            return false;
        activeContract = contract;
        return Open();
    }

    public override void OnOpen()
    {
        activeContractInfoPanel.Init(activeContract);
        activeContract.OnTaskComplete += OnTaskChanged;
        activeContract.OnTaskUpdate += OnTaskChanged;
        activeContract.OnTaskRewardCollected += DrawTasks;
        activeContract.OnContractUpdate += DrawTasks;
        DrawTasks();
    }

    public override void OnClose()
    {
        activeContract.OnTaskComplete -= OnTaskChanged;
        activeContract.OnTaskUpdate -= OnTaskChanged;
        activeContract.OnTaskRewardCollected -= DrawTasks;
        activeContract.OnContractUpdate -= DrawTasks;
    }

    protected override bool TryOpen() => activeContract != null;

    protected override void OnAnimatorFinish()
    {
        activeContractInfoPanel.Deinit();
        tasksList.Clear();
    }

    protected override void WhenCreated()
    {
        backButton.Clicks.Add(() =>
        {
            CloseNow();
            Open<UiRewardableContractSelector>();
        });
    }

    protected override void WhenDestroyed()
    {
        if (activeContract != null)
            OnClose();
        base.WhenDestroyed();
    }

    void OnTaskChanged(RewardableTask task) => DrawTasks();

    void DrawTasks()
    {
        var tasks = activeContract.ActiveTasks;
        tasksList.Clear();
        for (var i = 0; i < tasks.Count; i++)
            tasksList.GetItem<UiRewardableTaskItem>(i).Init(tasks[i], activeContract);
        completeTasksProgressBar.Set(activeContract.StartTasksCount - tasks.Count, activeContract.StartTasksCount, false);
        noTasksNote.SetActive(tasks.Count == 0);
    }
}
