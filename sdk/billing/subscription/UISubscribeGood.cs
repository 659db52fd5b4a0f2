/*
 * Copies a good's subscribe action, price and description into bindable properties when ApplyData
 * receives one; null leaves the previous values in place.
 */
namespace Vantor.SDK;

/// <summary>One way to subscribe, in the window's list.</summary>
public class UISubscribeGood : BindableGUIItem<SubscribeGood>
{
    public BDAction Buy { get; } = new();
    public BDString PriceText { get; } = new();
    public BDString DescriptionText { get; } = new();

    protected override void ApplyData(SubscribeGood subscribeGood)
    {
        if (subscribeGood != null)
            (Buy.Value, PriceText.Value, DescriptionText.Value) = (subscribeGood.Subscribe, subscribeGood.Good.PriceText, subscribeGood.Good.Description);
    }
}
