/*
 * Counts how many of an item the player gains while the goal listens to the global item updates.
 * Each matching gain goes to Advance, and Goal tells the base class how many are needed.
 */
namespace Vantor.Samples;

/// <summary>An objective as small as one can be: get some of an item, from now on.</summary>
public class SampleGoal : QuestLogicCounted, IQuestLogicItem
{
    public Item item = new();

    public Item ItemRequested => item;

    protected override int Goal => (int)item.Count;

    public override void Show() => ItemSources.Show(item.Data);

    public override string GetObjectivesCorrect() => item.Count > 0 ? null : "the goal asks for nothing";

    protected override void Listen() => PlayerItems.OnGlobalItemsUpdate += ItemsChanged;

    protected override void StopListening() => PlayerItems.OnGlobalItemsUpdate -= ItemsChanged;

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, item.Data.Label, item.Icon, Progress, item.Count);

    void ItemsChanged(int id, double count, SceneObject source)
    {
        // Losses have a negative count and are skipped, so spending the item does not undo
        // progress.
        if (id == item.id && count > 0)
            Advance((int)count);
    }
}
