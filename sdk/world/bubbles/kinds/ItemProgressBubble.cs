namespace Vantor.SDK;

/// <summary>Shows how many of an item the player has against how many are needed, and follows the inventory.</summary>
public class ItemProgressBubble : Bubble, IClickable
{
    public Text CountText;
    public SpritePainter ItemImage;

    Item myItem;
    Action onTap;

    public void Init(Item item, Action onTap)
    {
        (myItem, this.onTap) = (item, onTap);
        Refresh();
        Subscribe();
    }

    public void Refresh()
    {
        ItemImage.Sprite = myItem.Icon;
        var have = PlayerItems.Current.ItemCount(myItem.id);
        CountText.text = $"{have}/{myItem.Count}";
        CountText.Color = myItem.Count <= have ? GUIItem.GoodColor : GUIItem.BadColor;
    }

    public void OnTap() => onTap?.Invoke();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (!IsActiveAndEnabled)
            return;
        if (myItem != null)
            Refresh();
        Subscribe();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        PlayerItems.ItemsUpdatedEventGlobal -= ItemUpdated;
    }

    void Subscribe()
    {
        PlayerItems.ItemsUpdatedEventGlobal -= ItemUpdated;
        // A bubble that is off subscribes when it is shown: if it never is, nothing would tell it to unsubscribe.
        if (IsActiveAndEnabled && Player.Active != null && Player.Active.IsCurrent)
            PlayerItems.ItemsUpdatedEventGlobal += ItemUpdated;
    }

    void ItemUpdated(Player player, int id, double count)
    {
        if (this == null)
        {
            EngineLog.Error("Event called from destroyed object...");
            PlayerItems.ItemsUpdatedEventGlobal -= ItemUpdated;
        }
        else if (myItem != null && id == myItem.id)
            Refresh();
    }
}
