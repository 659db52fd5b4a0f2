namespace Vantor.Game;

/// <summary>Waits until a set can be completed.</summary>
public class TutorialConditionWaitCollectionForComplete : TutorialCondition
{
    [Id(typeof(CollectionDatabase)), Description("the sets that count; empty means any")]
    public List<int> collection = [];

    protected override void Begin()
    {
        EntityCollections.OnCollectionCanCompleted += OnCanComplete;
        Player.OnLoadFinished += AfterLoad;
    }

    protected override void End()
    {
        EntityCollections.OnCollectionCanCompleted -= OnCanComplete;
        Player.OnLoadFinished -= AfterLoad;
    }

    protected override string Autoname() => collection.Count == 0 ? ": Any" : "";

    void OnCanComplete(ItemCollections record)
    {
        if (collection.Count == 0 || collection.Contains(record.Data.ID))
            Complete();
    }

    void AfterLoad(Player player, bool isFirstLoad)
    {
        if (collection.Count == 0 && EntityCollections.Current is { AnyCanComplete: true })
            Complete();
    }
}
