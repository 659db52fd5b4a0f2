namespace Vantor.Game;

/// <summary>Shows the first pieces that wait in the funnel. A tap puts one on the board.</summary>
public class UIFunnel : UISubMergeElement
{
    const float MessageSeconds = 2.5f;

    public enum FunnelMode
    {
        Empty = 0,
        WithItem = 1,
    }

    [Stored, Description("has a mode for the empty basket and one for a basket with a piece")] ModeSwitcher _modeSwitcher;
    [Stored, Description("a list of item cells")] GUIList icons;
    [Stored, Description("how many pieces are shown")] int poolSize = 1;
    [Stored, Description("lies below the pieces and explains the empty basket")] Button button;
    [Stored, Sound] string sound = "";

    public void Action(ItemPrefab cell)
    {
        if (Funnel.ToList().Get(cell.index) is not { } element)
            return;
        if (!Funnel.MoveToBoard(element))
        {
            Messages.Show("merge_board_full".Localize(), MessageSeconds);
            return;
        }
        if (BoardView.ViewOf(element) is var view && view != null)
            view.Mover.MoveFrom(Transform);
        Sound.Play(sound);
    }

    protected override void WhenCreated() => button.Clicks.Add(() => Messages.Show("merge_basket_empty".Localize(), MessageSeconds));

    protected override void OnShow()
    {
        Funnel.OnElementAdded += Refresh;
        Funnel.OnElementRemoved += Refresh;
        Refresh(null);
    }

    protected override void OnHide()
    {
        Funnel.OnElementAdded -= Refresh;
        Funnel.OnElementRemoved -= Refresh;
    }

    void Refresh(IElement changed)
    {
        _modeSwitcher.Mode = (int)(Funnel.Count > 0 ? FunnelMode.WithItem : FunnelMode.Empty);
        icons.Clear();
        var waiting = Funnel.ToList();
        for (var i = 0; i < Math.Min(waiting.Count, poolSize); i++)
        {
            var cell = icons.GetItem<ItemPrefab>(i);
            cell.Init(waiting[i].Data.Item);
            cell.OnTapCustom -= Action;
            cell.OnTapCustom += Action;
        }
    }
}
