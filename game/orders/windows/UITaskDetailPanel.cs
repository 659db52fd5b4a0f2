namespace Vantor.Game;

/// <summary>Shows whether the orders of a window's owner are being filled, are on their way, or have their reward waiting.</summary>
public class UITaskDetailPanel : SceneComponent
{
    public enum ViewMode
    {
        Preparing = 0,
        Transfer = 1,
        HasReward = 2,
    }

    [Stored, Description("an IHaveTaskUser")]
    SceneComponent ownerUI;

    [Stored, Description("its modes are Preparing, Transfer and HasReward, in this order")] ModeSwitcher _viewMode;

    ITaskUserEx taskUser;

    public ViewMode Mode
    {
        get => (ViewMode)_viewMode.Mode;
        set => _viewMode.Mode = (int)value;
    }

    public void CheckState()
    {
        List<QuestInfo> orders = [.. taskUser.GetTasks()];
        Mode = orders.Exists(static order => order is { State: QuestState.None or QuestState.Active }) ? ViewMode.Preparing
            : orders.Exists(static order => order is { State: QuestState.Pending }) ? ViewMode.Transfer : ViewMode.HasReward;
    }

    protected override void WhenEnabled()
    {
        taskUser = (ownerUI as IHaveTaskUser)?.GetTaskUser();
        if (taskUser == null)
            return;
        taskUser.OnDropRequest += CheckState;
        taskUser.OnRequestComplete += CheckState;
        taskUser.OnTakeReward += CheckState;
        taskUser.OnGenerateTasks += CheckState;
    }

    protected override void WhenDisabled()
    {
        if (taskUser == null)
            return;
        taskUser.OnDropRequest -= CheckState;
        taskUser.OnRequestComplete -= CheckState;
        taskUser.OnTakeReward -= CheckState;
        taskUser.OnGenerateTasks -= CheckState;
    }

    void CheckState(object source, QuestInfo quest) => CheckState(source);

    void CheckState(object source)
    {
        if (ReferenceEquals(source, taskUser))
            CheckState();
    }
}
