namespace Vantor.Game;

/// <summary>True once the player has received any item of any set.</summary>
public class ConditionAnyCollectionKnown : ConditionPlayer
{
    protected override void OnLoaded(Player player)
    {
        EntityCollections.OnCollectionUpdated -= OnUpdate;
        EntityCollections.OnCollectionUpdated += OnUpdate;
        IsTrue = CollectionDatabase.GetAllCollections().Exists(static set => set.Requests.Exists(static goal => PlayerItems.Current.IsShownItem(goal.id)));
    }

    protected override void OnUnloaded(Player player) => EntityCollections.OnCollectionUpdated -= OnUpdate;

    void OnUpdate(ItemCollections record, ItemData item, bool increased) => IsTrue = true;
}
