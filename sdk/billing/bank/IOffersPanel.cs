namespace Vantor.SDK;

/// <summary>A part of the bank that shows offers.</summary>
public interface IOffersPanel
{
    void CreateOffers();
    void CloseOffers();
}
