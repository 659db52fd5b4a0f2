namespace Vantor.Game;

/// <summary>One order on the map, such as a sheet of paper on a board. Its picture tells whether the order can be filled.</summary>
public class BoardTaskView : SceneComponent, ITaskChest
{
    [Stored] SpritePainter paper;
    [Stored] Sprite notReady;
    [Stored] Sprite ready;

    QuestInfo task;

    public bool Lock { get; set; }

    public bool Ready
    {
        set => paper.Sprite = value ? ready : notReady;
    }

    public void Init(QuestInfo request, Action<QuestInfo> onTap = null)
    {
        task = request;
        Show();
        Refresh(request);
    }

    public void Refresh(QuestInfo task)
    {
        if (task != this.task)
            return;
        if (task is null or { State: QuestState.None })
            Hide();
        else
            Ready = task.State == QuestState.Pending || task.Ready;
    }

    public void Show(bool force = false) => SceneObject.SetActive(true);
    public void Hide(bool force = false) => SceneObject.SetActive(false);

    protected override void WhenEnabled()
    {
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        QuestInfo.OnStateChange += Refresh;
        // The goods may have gone while it was hidden.
        if (task != null)
            Refresh(task);
    }

    protected override void WhenDisabled()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        QuestInfo.OnStateChange -= Refresh;
    }

    void OnItemsUpdate(int id, double count, SceneObject source) => Refresh(task);
}
