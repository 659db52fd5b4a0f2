/*
 * Redraws the whole list from the inventory whenever an element enters or leaves it, or its size
 * is upgraded. Open(inventory, board) stores both before the base Open runs, since TryOpen and
 * OnOpen read them. The subscriptions last from OnOpen to OnClose. Handlers of taps don't draw
 * anything themselves; they rely on the inventory's events for that.
 */
using Vantor.Game.MergeCollections;

namespace Vantor.Game;

/// <summary>Lists the parked pieces and the free places. A tap puts a piece back on the board.</summary>
public class UIInventory : WindowBase
{
    [Stored, Description("it closes when a piece is taken out")] bool closeOnRemove;
    [Stored, Description("a list of UIInventoryItem")] GUIList elementList;
    [Stored, Description("shows the price of one more place, and buys it")] ItemPrefab extendButton;
    [Stored, Description("is kept behind the last place")] Transform extendTransform;
    [Stored, MayBeLeftOut, Description("mode 1 while a boost gives more places")] ModeSwitcher effectStatus;
    [Stored, Sound] string takeSound = "";

    Inventory _inventory;
    IBoard _board;
    UpgradeableValue size;

    public bool Open(Inventory inventory, IBoard board)
    {
        if (IsOpened)
            return false;
        (_inventory, _board) = (inventory, board);
        return Open();
    }

    public override void OnOpen()
    {
        // The same size object is kept for OnClose, so the handler is removed from the one it was
        // added to.
        size = _inventory.Size;
        size.OnUpgrade += OnUpgrade;
        _inventory.OnElementAdded += OnElementAdded;
        _inventory.OnElementRemoved += OnElementRemoved;
        extendButton.OnTapCustom += Extend;
        effectStatus.Mode = _inventory.BonusIsActive ? 1 : 0;
        Refresh();
    }

    public override void OnClose()
    {
        size.OnUpgrade -= OnUpgrade;
        _inventory.OnElementAdded -= OnElementAdded;
        _inventory.OnElementRemoved -= OnElementRemoved;
        extendButton.OnTapCustom -= Extend;
    }

    protected override bool TryOpen() => _inventory != null && _inventory.ParentContext != null;

    void Refresh()
    {
        extendButton.SceneObject.SetActive(size.CanUpgrade);
        if (size.CanUpgrade)
            extendButton.Init(size.UpgradePrice().First());
        elementList.Clear();
        var parked = _inventory.ToList();
        // The larger number decides: 7 parked pieces and a size of 5 give 7 rows, of which rows 5
        // and 6 are marked as beyond the size; with 3 pieces, rows 3 and 4 are free.
        for (var i = 0; i < Math.Max(parked.Count, size.Value); i++)
            elementList.GetItem<UIInventoryItem>(i).Init(_board, parked.Get(i), i < parked.Count, OnElementClick, i >= size.Value);
        extendTransform.MoveToLast();
    }

    void Extend(ItemPrefab cell) => _inventory.TryUpgrade();

    void OnUpgrade(int level) => Refresh();

    void OnElementAdded(IElement element) => Refresh();

    void OnElementRemoved(IElement element)
    {
        Refresh();
        if (closeOnRemove)
            Close();
    }

    void OnElementClick(UIInventoryItem slot)
    {
        var element = slot.Element;
        // The full board is tested first, so that no piece leaves the inventory without room for
        // it; if Remove fails, nothing is added.
        if (_board.IsFull || !_inventory.Remove(element))
            return;
        _board.Add(element);
        Sound.Play(takeSound);
    }
}
