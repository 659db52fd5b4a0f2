/*
 * Adds a set amount of an item to the money box that the filter finds, and can show it as a popup.
 */
namespace Vantor.Game;

/// <summary>Tops up the running money box.</summary>
public class TutorialActionMoneyBoxAddCurrency : TutorialAction
{
    public LimitedOfferFilter filter = new(typeof(MoneyBox));
    [Id(typeof(ItemDatabase))] public int itemId = -1;
    public double count = 1;
    [Description("also shows the amount as a popup")] public bool popup;

    protected override void Begin()
    {
        if (filter.GetOffer() is MoneyBox box)
        {
            box.TryAddCurrency(itemId, count);
            if (popup)
                PlayerItems.Current.EffectPlay(itemId, count, null, DisplayType.Popup);
        }
        // Also reached when no money box is found, so the tutorial moves on either way.
        Complete();
    }
}
