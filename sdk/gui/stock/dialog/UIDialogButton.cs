namespace Vantor.SDK;

/// <summary>A button that completes the dialog successfully and then runs its action.</summary>
public class UIDialogButton : UIDialogPart
{
    [Stored] Button Button;
    [Stored, MayBeLeftOut] Text Text;
    [Stored, MayBeLeftOut] SceneObject ItemPanel;
    [Stored, MayBeLeftOut] Image ItemIcon;
    [Stored, MayBeLeftOut] Text ItemCount;

    [Description("is in mode 1 while the button shows a price")]
    [Stored, MayBeLeftOut] ModeSwitcher priceLook;

    [Description("shows whether the player has what the dialog asks for; may be left out")]
    [Stored] ShortageLook shortageLook;

    public void Press() => Button.Clicks.Invoke();

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var button = (Data)data;
        Button.Clicks.Clear();
        Button.Clicks.Add(() =>
        {
            // A slow double tap on what has opened the dialog must not pay what it asks for.
            if (SeenPrice.TimeLeft(Button) <= 0)
                owner.CompleteRequest(button.OnPressed);
        });
        // The confirm button has its own word when none is given.
        if (button.Text != null)
            Text.text = button.Text;
        ItemPanel.SetActive(button.Item != null);
        priceLook.Mode = button.Item != null ? 1 : 0;
        if (shortageLook != null)
            shortageLook.Show(button.Price);
        if (button.Item == null)
            return;
        ItemIcon.Sprite = button.Item.Icon;
        ItemCount.text = button.Item.Count.ToStringShortened();
    }

    public abstract class Data : UIDialog.Data
    {
        public string Text;
        public Action OnPressed;
        public bool CallOnClose;
        public IItem Item;

        /// <summary>What the dialog asks for, or null.</summary>
        public IReadOnlyCollection<IItem> Price;
    }
}
