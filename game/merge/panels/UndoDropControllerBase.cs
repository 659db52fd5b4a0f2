namespace Vantor.Game;

/// <summary>A button that takes a sale back: the piece returns, and the player gives back its price.</summary>
public abstract class UndoDropControllerBase : UISubMergeElement
{
    public enum Modes
    {
        EmptyBuffer = 0,
        HasItem = 1,
    }

    [Stored] protected UISelectMergeItemPanel _owner;
    [Stored] Button undoButton;
    [Stored, Description("its modes are EmptyBuffer and HasItem, in this order")] ModeSwitcher _modeSwitcher;
    [Stored, Description("the message when the board is full")] StringLocale canNotText = "can_not_undo";
    [Stored, Description("the message when the price is spent")] StringLocale canNotPriceText = "need_money";
    [Stored, Description("how giving back the price is shown")] DisplayType displayType = DisplayType.DoNotShow;

    // The oldest sale comes first.
    readonly List<BufferItem> _buffer = [];

    /// <summary>How many sales it remembers.</summary>
    protected abstract int Capacity { get; }

    public void Undo()
    {
        if (_buffer is not [.., var sale])
            return;
        if (!PlayerItems.Current.CanRemoveItems(sale.Price))
            Messages.Show(canNotPriceText.Text, 1);
        else if (!Board.CanAdd(sale.Item))
            Messages.Show(canNotText.Text, 1);
        else
        {
            _buffer.Remove(sale);
            PlayerItems.Current.TakeBack(sale.Price, displayType);
            Board.Add(sale.Item);
            ShowMode();
        }
    }

    public void Clean()
    {
        _buffer.Clear();
        ShowMode();
    }

    protected override void WhenCreated() => undoButton.Clicks.Add(Undo);

    protected override void OnShow()
    {
        // A sale of another board, or of this board before a load, cannot be taken back.
        _buffer.RemoveAll(sale => sale.Item.Board != Board);
        ShowMode();
        _owner.OnSell += OnSell;
    }

    protected override void OnHide() => _owner.OnSell -= OnSell;

    void OnSell(IElement element, Item[] price)
    {
        _buffer.Add(new BufferItem(element, price));
        if (_buffer.Count > Capacity)
            _buffer.RemoveAt(0);
        ShowMode();
    }

    void ShowMode() => _modeSwitcher.Mode = (int)(_buffer.Count > 0 ? Modes.HasItem : Modes.EmptyBuffer);

    sealed record BufferItem(IElement Item, Item[] Price);
}
