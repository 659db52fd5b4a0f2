namespace Vantor.SDK;

/// <summary>Stands in for a phone's store. There is no real money: a bundle's price is paid in gems.</summary>
public class GemStore : SceneComponent
{
    const string PaymentTag = "bank", PurchaseSound = "purchase";

    /// <summary>Calls the action once the price is paid. A player who lacks gems is shown where they are earned.</summary>
    public static void Charge(IGoodsBundle bundle, Action onPaid) => Payment.Pay(new Item(Item.Gem, PriceOf(bundle)), () =>
    {
        Sound.Play(PurchaseSound);
        onPaid();
    }, null, null, PaymentTag);

    /// <summary>The price texts need a <see cref="SpriteText"/> to show their gem.</summary>
    protected override void WhenCreated()
    {
        ShowPrices();
        GoodsDatabase.OnRegisteredChanged += ShowNewPrices;
    }

    protected override void WhenDestroyed() => GoodsDatabase.OnRegisteredChanged -= ShowNewPrices;

    // The table of a downloaded package is still being registered.
    void ShowNewPrices() => Delay.Call(ShowPrices);

    static void ShowPrices()
    {
        foreach (var bundle in GoodsDatabase.EnumerateEntries())
        {
            bundle.SetPriceText($":{Item.Gem.ObjectName}: {PriceOf(bundle)}");
            bundle.SetCanPurchase(bundle.IsAvailable());
        }
    }

    static int PriceOf(IGoodsBundle bundle) => (int)MathF.Ceiling(bundle.GetPrice());
}
