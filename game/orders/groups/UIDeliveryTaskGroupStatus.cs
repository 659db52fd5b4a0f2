namespace Vantor.Game;

/// <summary>Counts how many orders of its owner are handed in.</summary>
public class UIDeliveryTaskGroupStatus : SceneComponent, IViewModel
{
    public enum RequestsStatus
    {
        None = 0,
        Partical = 1,
        All = 2,
    }

    [Stored, Description("an IHaveTaskUser")] SceneComponent owner;

    ITaskUserEx taskUser;

    public BDEnum<RequestsStatus> Status { get; } = new();
    public BDNumber Complete { get; } = new();
    public BDNumber Count { get; } = new();

    IHaveTaskUser Element => (IHaveTaskUser)owner;

    public void Init()
    {
        taskUser = Element?.GetTaskUser();
        if (taskUser != null)
            Refresh();
    }

    public void DeInit() => taskUser = null;

    public void Refresh()
    {
        var tasks = new List<QuestInfo>(taskUser.GetTasks()).FindAll(static task => task != null);
        var done = tasks.FindAll(EntityDelivery.IsHandedIn).Count;
        Status.Value = done == 0 ? RequestsStatus.None : done < tasks.Count ? RequestsStatus.Partical : RequestsStatus.All;
        (Count.Value, Complete.Value) = (tasks.Count, done);
    }

    public void Refresh(QuestInfo quest)
    {
        if (taskUser != null && taskUser.GetTasks().Contains(quest))
            Refresh();
    }

    protected override void WhenEnabled()
    {
        Element?.OnInit += OnOwnerInit;
        QuestInfo.OnStateChange += Refresh;
        Init();
    }

    protected override void WhenDisabled()
    {
        Element?.OnInit -= OnOwnerInit;
        QuestInfo.OnStateChange -= Refresh;
        DeInit();
    }

    void OnOwnerInit(object element) => Init();
}
