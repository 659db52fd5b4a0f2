namespace Vantor.SDK;

/// <summary>The designers' data of one kind of offer.</summary>
public abstract class LimitedOfferOptions
{
    /// <summary>The class of the offers that these options are for.</summary>
    public abstract Type OfferType { get; }

    /// <summary>The names of the bundles that it sells, for the content check.</summary>
    public abstract IEnumerable<string> Bundles { get; }
}
