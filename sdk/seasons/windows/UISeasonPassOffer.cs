namespace Vantor.SDK;

/// <summary>Offers the paid rewards of the pass.</summary>
public class UISeasonPassOffer : SeasonPassWindowBase
{
    [Stored, Description("opens after the purchase")] TypeSerialized seasonWindow = new();
    [Stored] Text priceText;
    [Stored] Button purchaseButton;

    public override void OnOpen()
    {
        base.OnOpen();
        priceText.text = seasonPass.GoodBundle?.GetPriceText() ?? "";
        seasonPass.OnPurchased += OpenSeasonWindow;
    }

    public override void OnClose()
    {
        seasonPass.OnPurchased -= OpenSeasonWindow;
        base.OnClose();
    }

    public void OpenSeasonWindow()
    {
        Close();
        if ((Type)seasonWindow is { } window)
            GUIManager.Instance.GetWindow(window).Open();
    }

    protected override void WhenCreated() => purchaseButton.Clicks.Add(Purchase);

    protected override bool TryOpen() => base.TryOpen() && !PlayerPasses.Current.SeasonPass.IsPurchased;

    void Purchase()
    {
        if (seasonPass is { IsPurchased: false, GoodBundle: { } bundle })
            GoodsController.Purchase(bundle.GetID());
    }
}
