namespace Vantor.Game;

/// <summary>Fills a list with the lootboxes that the album sells, whenever its window opens.</summary>
public class UIBuyCollectionLootboxProvider : SceneComponent
{
    [Stored, Description("UICollectionLootboxItem cells")]
    GUIList lootboxesList;

    [Stored, Description("the index of the last cell, so 0 shows one; a negative number shows all")]
    int showCount = -1;

    [Stored, Description("lootboxes that cannot be bought are listed too")]
    bool showAll;

    WindowBase parent;

    public void Process()
    {
        var entity = EntityCollections.Current;
        if (entity == null)
            return;
        lootboxesList.Clear();
        var added = 0;
        foreach (var lootbox in entity.Lootboxes)
            if ((showAll || lootbox.CanBeBought) && (showCount < 0 || added <= showCount))
                lootboxesList.GetItem<UICollectionLootboxItem>(added++).Init(lootbox);
    }

    protected override void WhenStarted()
    {
        parent = SceneObject.GetAbove<WindowBase>(true);
        if (parent != null)
            parent.OnThisOpened += Process;
    }

    protected override void WhenEnabled()
    {
        GUIManager.OnWindowClosed += OnWindowClosed;
        Process();
    }

    protected override void WhenDisabled() => GUIManager.OnWindowClosed -= OnWindowClosed;

    protected override void WhenDestroyed()
    {
        if (parent != null)
            parent.OnThisOpened -= Process;
    }

    // After a purchase the player may no longer be able to pay for the next.
    void OnWindowClosed(WindowBase window)
    {
        if (window is UILootboxReward)
            Process();
    }
}
