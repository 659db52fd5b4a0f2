/*
 * Holds the prices of an event and looks up the one for its active page, either through the
 * component itself or, with TryGetPrice, starting from the event.
 */
namespace Vantor.SDK;

/// <summary>States which items an event asks for on each of its pages.</summary>
public class EventPaymentData : SceneComponent
{
    [Stored, Description("without it, the event on this object or above it")]
    Event owner;

    [Stored, Description("the first price that fits the active page counts")]
    Price[] prices = [];

    public static bool TryGetPrice(Event source, out Price price)
    {
        // Looks only on the event's own object, so a component placed below the event is not found
        // this way.
        var data = source != null ? source.SceneObject.Get<EventPaymentData>() : null;
        price = data != null ? data.GetPrice() : null;
        return price != null;
    }

    /// <summary>Returns the price of the active page, or null.</summary>
    public Price GetPrice()
    {
        if (owner == null)
            owner = SceneObject.GetAbove<Event>(true);
        // Bit 0 stands for no page, hence the + 1: index -1 tests 1, index 0 tests 2, index 2
        // tests 8.
        return owner == null ? null : Array.Find(prices, price => (price.PageMask & (1 << ((int)owner.ActivePageIndex.Value + 1))) != 0);
    }

    public class Price
    {
        [Description("the sum of 1 for no page, 2 for the first page, 4 for the second and so on; -1 for all")]
        public int PageMask = -1;

        public List<Item> Required = [];
        public PaymentTag Tag = "Event";
    }
}
