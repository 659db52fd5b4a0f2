/*
 * Decides between an item bubble, a video bubble and none, and does so afresh at each event that
 * may change the answer. Item updates come in through the Refresh with parameters, which filters
 * them; ready videos and the first check after enabling go straight to the other one. Both end in
 * ShowBubble or RemoveBubble, which share the one bubble held here.
 */
namespace Vantor.Game;

/// <summary>Shows a bubble over something on the map while the player has the item that it takes, or could watch a video in its place.</summary>
public class ItemOrAdsBubble : SceneComponent
{
    [Stored] BubbleNode bubbleNode;
    [Stored] protected ItemData.Reference needItem;
    [Stored, Description("the key of its bubble group")] string groupKey = "need_item";
    [Stored, Description("customIcon is shown in place of the item's own picture")] bool useCustomIcon;
    [Stored] protected Sprite customIcon;
    [Stored, Description("without the item, AdsIcon is shown while a video for AdTag is ready")] bool useAds;
    [Stored] string AdTag = "";
    [Stored] Sprite AdsIcon;
    [Stored, Description("if set, nothing is shown until the repair is done")] RepairableViewModeController _repairableViewController;

    BubbleIcon bubble;

    protected bool IsUsable => _repairableViewController == null || _repairableViewController.Mode == RepairableViewModeController.Modes.Normal;
    protected bool HasItem => PlayerItems.Current.ItemCount(needItem) != 0;

    /// <summary>
    /// Updates for other players or other items are dropped; the count is not used, as HasItem asks
    /// for it again.
    /// </summary>
    public virtual void Refresh(Player player, int id, double count)
    {
        if (player.IsCurrent && id == needItem.ID)
            Refresh();
    }

    public virtual void Refresh()
    {
        // The item goes before the video, so a player who has it is never offered the video here.
        if (IsUsable && HasItem)
            ShowBubble(useCustomIcon && customIcon != null ? customIcon : needItem.Entry.Icon);
        else if (IsUsable && useAds && AdsVantor.RewardVideoReady(AdTag))
            ShowBubble(AdsIcon);
        else
            RemoveBubble();
    }

    protected void ShowBubble(Sprite icon)
    {
        // A bubble already shown is kept and only gets the new picture, so repeated refreshes
        // don't pile up bubbles.
        if (bubble == null)
            bubble = bubbleNode.GroupAdd(groupKey).AddPrefab<BubbleIcon>(BubbleType.Drop);
        bubble.Set(icon);
    }

    protected void RemoveBubble()
    {
        if (bubble != null)
            bubble.Remove();
        // Forgotten so that the next ShowBubble makes a new one.
        bubble = null;
    }

    protected override void WhenEnabled()
    {
        if (useAds)
            AdsVantor.OnVideoReady += Refresh;
        PlayerItems.ItemsUpdatedEventGlobal += Refresh;
        if (Player.Active == Player.Current)
            Delay.CallIn(Refresh, 0f, this);
    }

    protected override void WhenDisabled()
    {
        // Taking off a handler that was never added does nothing, so useAds need not be checked.
        AdsVantor.OnVideoReady -= Refresh;
        PlayerItems.ItemsUpdatedEventGlobal -= Refresh;
        Delay.CancelCallIn(this);
    }
}
