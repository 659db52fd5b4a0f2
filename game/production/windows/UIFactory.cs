namespace Vantor.Game;

/// <summary>The window of a workshop: its recipes and its job slots. A recipe that is dropped anywhere starts in this workshop.</summary>
public class UIFactory : UIProduceInterface
{
    const string StartSound = "pop";

    public TaskPanel TaskPanel;

    [Stored, MayBeLeftOut, Description("shown while the waiting products fill the building")]
    Text attentionText;

    /// <summary>A tap on a workshop with waiting products collects them and opens nothing.</summary>
    public override bool Open(EntityBase entity) => !CollectByTap(entity) && base.Open(entity);

    public override void OnOpen()
    {
        TaskPanel.Open();
        base.OnOpen();
    }

    public override void OnClose()
    {
        TaskPanel.Close();
        ShowAttention(false);
        base.OnClose();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        TaskPanel.SceneObject.SetActive(false);
        ShowAttention(false);
    }

    protected override void SetTargets(EntityBase entity) => target = entity;

    protected override void SetUIInfo(ref FeedUIResult info) => OfferRecipes(info);

    protected override void AfterInit() => OnQueueUpdate();

    protected override void OnProduceEnqueue(ComponentJobQueueData data, EntityJob job) => OnQueueUpdate();

    protected override void OnProduceEnd(ComponentJobQueueData data, EntityJob job) => OnQueueUpdate();

    protected override void OnQueueUpdate()
    {
        if (targetJob == null)
            return;
        TaskPanel.Init(targetJob, null, null);
        ShowAttention(target is EntityProducer producer && producer.DropIsFull());
    }

    protected override void OnRecipeDragStart(int recipeID) { }

    protected override void OnRecipeDragEnd(int recipeID, bool isCanceled)
    {
        if (isCanceled || target == null || target is not EntityProducer producer || !producer.IsIdle() || producer.DropIsFull())
            return;
        if (producer.StartJob(ItemDatabase.Get(recipeID)))
            Sound.Play(StartSound);
        TaskPanel.Refresh();
    }

    void ShowAttention(bool isShown) => attentionText.Enabled = isShown;
}
