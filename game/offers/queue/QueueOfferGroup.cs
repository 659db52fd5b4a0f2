namespace Vantor.Game;

/// <summary>A chain of links for one kind of player.</summary>
public class QueueOfferGroup
{
    [Stored, Description("the window lays out any number but 3, 7, 11 and so on")] List<QueueOfferElement> elements = [];
    [Stored] BundleBySpendingTag.Filter spendingFilter = new();

    public List<QueueOfferElement> Elements => elements;
    public bool IsApplicable => spendingFilter.CheckFilter(PlayerValue.Current);
}
