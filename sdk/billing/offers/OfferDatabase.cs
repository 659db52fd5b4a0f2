namespace Vantor.SDK;

/// <summary>All offers. Each category is one <see cref="OfferGroup"/>.</summary>
public class OfferDatabase : Database<OfferDatabase, OfferData, OfferSettings>;
