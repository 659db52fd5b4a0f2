namespace Vantor.SDK;

/// <summary>One recorded purchase for real money.</summary>
public class PurchaseData : ISerializable<JsonObject>
{
    public string packageId = "", isoCurrencyCode = "USD";
    /// <summary>The price paid, in the player's currency.</summary>
    public float localizedPrice;
    public PurchaseStatus status;
    /// <summary>When it was recorded, in Unix seconds.</summary>
    public long date;
    public string packageName = "";

    /// <summary>The shop's bundle of this product, or null.</summary>
    public IPricedBundle good => PlayerValue.FindBundle?.Invoke(packageId);

    public bool IsPaid => status is PurchaseStatus.Valid or PurchaseStatus.Subscribed;

    /// <summary>Whether it adds to the lifetime value. A refused purchase does.</summary>
    public bool IsCounted => status != PurchaseStatus.Pending;

    internal float BundlePrice => good?.GetPrice() ?? 0;

    public JsonObject Serialize() => new()
    {
        ["pack"] = packageId,
        ["iso"] = isoCurrencyCode,
        ["price"] = localizedPrice.ToString(CultureInfo.InvariantCulture),
        ["st"] = (int)(status == PurchaseStatus.inProgress ? PurchaseStatus.Pending : status),
        ["dt"] = date,
        ["pn"] = packageName,
    };

    public void Deserialize(JsonObject _data)
    {
        packageId = _data.Get("pack", "");
        isoCurrencyCode = _data.Get("iso", "USD");
        localizedPrice = _data.Get("price", 0f);
        date = _data.Get("dt", Clocks.UnixTime);
        status = (PurchaseStatus)_data.Get("st", 0);
        packageName = _data.Get("pn", "");
    }

    internal bool IsOf(string tag) => packageId == tag || (good is { } bundle && bundle.GetID() == tag);
}
