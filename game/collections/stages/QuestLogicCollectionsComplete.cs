namespace Vantor.Game;

/// <summary>The objective to complete a number of sets of any kind.</summary>
public class QuestLogicCollectionsComplete : QuestLogicCounted
{
    public int Count = 1;
    public Sprite Icon;

    protected override int Goal => Count;

    public override void Show() => UIPlayerItemsCollections.OpenCollectionsWindow();

    protected override void Listen() => EntityCollections.OnCollectionCompleted += OnCompleted;

    protected override void StopListening() => EntityCollections.OnCollectionCompleted -= OnCompleted;

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, "quest_collections_complete".Localize(), Icon, Progress, Count);

    void OnCompleted(ItemCollections record) => Advance();
}
