namespace Vantor.SDK;

/// <summary>Selects offers by their kind, category and entry. What is left out accepts all.</summary>
public class LimitedOfferFilter
{
    [Stored, TypeSerialisedFilter(typeof(ILimitedOffer)), Description("only offers of this class pass; left out, all do")]
    TypeSerialized type = new();
    [Stored, Category, Description("only offers of these categories pass; left empty, all do")] int[] categories = [];
    [Stored, Id(typeof(OfferDatabase)), Description("only these offers pass; left empty, all do")] int[] entries = [];

    public LimitedOfferFilter() { }

    public LimitedOfferFilter(Type type, int[] entries = null, int[] categories = null) => (this.type, this.entries, this.categories) = (new(type), entries ?? [], categories ?? []);

    public bool IsMatch(ILimitedOffer offer) => offer != null && IsMatch(offer.Data);
    public bool IsMatch(OfferData data) => IsMatchEntry(data) && IsMatchCategory(data) && IsMatchType(data);
    public bool IsMatch<T>(ILimitedOffer offer) => offer != null && IsMatch<T>(offer.Data);
    public bool IsMatch<T>(OfferData data) => IsMatchEntry(data) && IsMatchCategory(data) && IsMatchType<T>(data);
    public bool IsMatchEntry(OfferData data) => entries.Length == 0 || Array.IndexOf(entries, data.ID) >= 0;
    public bool IsMatchCategory(OfferData data) => categories.Length == 0 || Array.IndexOf(categories, data.Category) >= 0;
    public bool IsMatchType(OfferData data) => TypeSerialized.GetType(type) is not { } kind || kind.IsAssignableFrom(data.Options.OfferType);
    public bool IsMatchType<T>(OfferData data) => typeof(T).IsAssignableFrom(data.Options.OfferType);

    public List<ILimitedOffer> GetOffers() => OfferManager.Instance == null ? [] : OfferManager.Instance.GetOffers<ILimitedOffer>(IsMatch);
    public ILimitedOffer GetOffer() => GetOffers().First();

    /// <summary>The list of entries does not restrict the lookups by kind.</summary>
    public List<T> GetOffers<T>() where T : class, ILimitedOffer => OfferManager.Instance == null ? [] : OfferManager.Instance.GetOffers<T>(IsMatchEntryAndCategory);

    public T GetOffer<T>() where T : class, ILimitedOffer => GetOffers<T>().First();

    bool IsMatchEntryAndCategory<T>(T offer) where T : ILimitedOffer => IsMatchCategory(offer.Data) && IsMatchType(offer.Data);
}
