namespace Vantor.Game;

/// <summary>The objective to hold a number of the different items of one set.</summary>
public class QuestLogicCollectionProgress : QuestLogic
{
    public CollectionData.Reference Collection;

    [Description("how many of the set's goals the player must own in full")]
    public int ProgressRequired = 5;

    public ItemCollections GetCollection() => EntityCollections.FindRecord(Collection);

    public int GetProgress() => GetCollection()?.CurrentProgress ?? 0;

    public override void Show()
    {
        if (GetCollection() is not { } record)
            return;
        var missing = record.Data.Requests.Find(static goal => !PlayerItems.Current.CanRemoveItem(goal));
        if (missing is null || !ExItems.ShowProducerDefault(missing))
            UIPlayerItemsCollections.OpenCollectionsWindow();
    }

    protected override void OnStart()
    {
        if (GetProgress() >= ProgressRequired)
            Complete();
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        EntityCollections.OnCollectionUpdated -= OnCollectionChanged;
        EntityCollections.OnCollectionUpdated += OnCollectionChanged;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        EntityCollections.OnCollectionUpdated -= OnCollectionChanged;
    }

    protected override QuestActions.Objective GetObjectivesInfo() => Collection.Entry is var set && set != null
        ? new(this, Language.Get("quest_collection_progress", set.Label), set.Icon, GetProgress(), ProgressRequired)
        : null;

    void OnCollectionChanged(ItemCollections record, ItemData item, bool increased)
    {
        if (record.Data != Collection.Entry)
            return;
        RaiseProgressUpdate();
        OnStart();
    }
}
