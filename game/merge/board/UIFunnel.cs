/*
 * Shows up to poolSize waiting pieces as item cells, and switches the basket's mode when the
 * funnel runs empty. Each change of the funnel rebuilds the cells through Refresh. A tap on a cell
 * reaches Action, which moves the piece to the board and lets its view start from here, or shows a
 * message if the move fails.
 */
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
    [Stored, MayBeLeftOut, Description("lies below the pieces and explains the empty basket")] Button button;
    [Stored, Description("messages after a tap; without a text there is none")] StringLocale fullText = new(), emptyText = new();
    [Stored, Sound] string sound = "";

    public void Action(ItemPrefab cell)
    {
        // The cell's index is used as a place in the waiting list; a tap on a place that holds no
        // piece is ignored.
        if (Funnel.ToList().Get(cell.index) is not { } element)
            return;
        if (!Funnel.MoveToBoard(element))
        {
            Say(fullText);
            return;
        }
        // Without a view for the piece there is no flight, but the sound still plays.
        if (BoardView.ViewOf(element) is var view && view != null)
            view.Mover.MoveFrom(Transform);
        Sound.Play(sound);
    }

    protected override void WhenCreated() => button.Clicks.Add(() => Say(emptyText));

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

    static void Say(StringLocale message)
    {
        if (message.Tag.Length > 0)
            Messages.Show(message, MessageSeconds);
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
            // Removed first, so that a cell handed out again does not hold the handler twice and
            // move two pieces with one tap.
            cell.OnTapCustom -= Action;
            cell.OnTapCustom += Action;
        }
    }
}
