namespace Vantor.SDK;

public interface IOfferItem
{
    /// <param name="baseOfferData">The same goods at their full price, or null.</param>
    void SetOfferInfo(IGoodsBundle offerData, IGoodsBundle baseOfferData);
}
