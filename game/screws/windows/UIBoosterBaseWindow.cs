namespace Vantor.Game;

/// <summary>Offers some help in the screw puzzle for a price or for a video.</summary>
public abstract class UIBoosterBaseWindow : UIPausingWindow
{
    [Stored] Button buyButton, adButton;
    [Stored] Text caption;
    [Stored] ItemPrefab priceItemCell;
    [Stored, Description("has a mode for each thing that the window offers")] ModeSwitcher boosterMode;
    [Stored] ValidatePurchaseAndToggleButton _boosterPurchaseButton;
    [Stored] protected string adTag = "";

    public virtual string GetAdTag() => adTag;
    public abstract void Buy();
    public abstract void Activate();

    public void OnUseForAds() => ShowVideo(GetAdTag(), Activate);

    public override void OnOpen()
    {
        base.OnOpen();
        buyButton.Clicks.Add(Buy);
        adButton.Clicks.Add(OnUseForAds);
        adButton.SceneObject.SetActive(AdsVantor.RewardVideoReady(GetAdTag()));
    }

    public override void OnClose()
    {
        buyButton.Clicks.Remove(Buy);
        adButton.Clicks.Remove(OnUseForAds);
        base.OnClose();
    }

    protected void ShowOffer(string captionKey, string modeName, Item price)
    {
        caption.text = captionKey.CapitalLocalize();
        boosterMode.SetMode(modeName);
        priceItemCell.Init(price, useFontColorSettings: false);
        _boosterPurchaseButton.Validate(price);
    }
}
