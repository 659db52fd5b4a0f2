/*
 * Listens for conversion requests from its creation to its destruction, shows the tool beside the
 * result, and runs the caller's action only when the accept button is tapped.
 */
namespace Vantor.Game;

/// <summary>Asks whether a tool should really act on a piece.</summary>
public class UIConversionAsk : WindowBase
{
    [Stored, MayBeLeftOut] Button acceptButton;
    [Stored] Text askText;
    [Stored, Description("gets two item cells: the tool and the result")] GUIList items;

    Action accepted;

    public void Open(Item converterItem, Item convertedItem, Action onAction, string localeTag)
    {
        FinalizeOpen(false);
        accepted = onAction;
        askText.text = localeTag.Localize();
        items.Clear();
        items.GetItem<ItemPrefab>(0).Init(converterItem);
        items.GetItem<ItemPrefab>(1).Init(convertedItem);
    }

    public override void OnClose() => accepted = null;

    protected override void WhenCreated()
    {
        LevelConverterElement.OnAsk += Open;
        acceptButton.Clicks.Add(Accept);
    }

    protected override void WhenDestroyed()
    {
        LevelConverterElement.OnAsk -= Open;
        base.WhenDestroyed();
    }

    void Accept()
    {
        // The action runs before Close because OnClose sets it to null; a window closed without
        // accepting keeps no action.
        accepted?.Invoke();
        Close();
    }
}
