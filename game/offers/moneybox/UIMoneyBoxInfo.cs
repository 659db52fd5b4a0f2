/*
 * Shows a window that explains the running money box with its current numbers. TryOpen fetches the
 * box and lets the window open only if there is one with a bundle; OnOpen then relies on that box
 * without checking it.
 */
namespace Vantor.Game;

/// <summary>Explains the money box.</summary>
public class UIMoneyBoxInfo : WindowBase
{
    [Stored, Description("gets the count, the minimum and the maximum")] UILocale infoLocale;
    [Stored, Description("used without an infoLocale")] Text infoText;
    [Stored] string infoTag = "moneybox_info";
    [Stored, Description("takes the mode named like the offer, or mode 0")] protected ModeSwitcher offerSwitcher;

    MoneyBox moneyBox;

    public override void OnOpen()
    {
        if (infoLocale != null)
            infoLocale.UpdateData(MoneyBoxView.Values(moneyBox));
        else
            infoText.text = Language.Get(infoTag, MoneyBoxView.Values(moneyBox));
        moneyBox.Data.Show(null, null, offerSwitcher);
    }

    protected override bool TryOpen() => (moneyBox = OfferManager.Instance.GetOffer<MoneyBox>())?.Bundle != null;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // The event is static and would keep this window referenced, so WhenDestroyed must remove
        // the handler.
        OfferManager.OnOfferDeactivated += OnOfferDeactivated;
    }

    protected override void WhenDestroyed()
    {
        OfferManager.OnOfferDeactivated -= OnOfferDeactivated;
        base.WhenDestroyed();
    }

    void OnOfferDeactivated(ILimitedOffer ended)
    {
        // Other offers end too, so only the end of the box on display closes the window.
        if (ended == moneyBox && IsOpened)
            Close();
    }
}
