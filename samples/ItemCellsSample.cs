/*
 * Fills cells of several kinds with fixed items once the player has loaded. The draggable list
 * gets one cell for each recipe and, after them, a tool cell with a running timer.
 */
namespace Vantor.Samples;

/// <summary>Fills the item cells that need code.</summary>
public class ItemCellsSample : SceneComponent, IViewModel
{
    [Stored] BadgeItemPrefab badge;
    [Stored] ClickableItemPrefab pulse;
    [Stored] BuyItemPrefab buy, money;
    [Stored] GUIList draggables;
    [Stored] List<ItemCraftData> recipes = [];

    public BDItem Prize { get; } = new();

    protected override async void WhenStarted()
    {
        await Player.OnLoadFinishedAsync();
        // The object may be destroyed during the wait; the comparison with null is how that is
        // noticed, and the cells are then left alone.
        if (this == null)
            return;
        Prize.Value = Amount("apple-pie", 2);
        badge.Init(Amount("hammer", 1));
        badge.SetBadge(true, "3");
        pulse.Init(ItemDatabase.Get("egg").ID, 2, 5);
        pulse.OnTapCustom += _ => pulse.MaximazeIcon();
        buy.Init(Amount("flour", 3), null, buy.SceneObject, "sample");
        money.Init(Amount("clover", 4), null, money.SceneObject, "sample");
        for (var i = 0; i < recipes.Count; i++)
            draggables.GetItem<DragItemPrefab>(i).Init(recipes[i], null, showItemCount: true);

        var axe = ItemDatabase.Get("axe");
        // One axe is taken before the regeneration data and the item are read, so the cell shows
        // the state after the loss.
        PlayerItems.Current.RemoveItem(axe, 1);
        var regeneration = ItemRegenerators.Current.GetDataForItem(axe);
        // The recipes use the indexes from 0 to Count - 1, so this is the next one.
        var tool = draggables.GetItem<DragItemPrefab>(recipes.Count);
        tool.Init(PlayerItems.Current.GetItem(axe));
        tool.StartTimer(Clocks.time + regeneration.SecondsTill, regeneration.Timer, null);
    }

    static Item Amount(string name, int count) => new(ItemDatabase.Get(name), count);
}
