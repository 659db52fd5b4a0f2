namespace Vantor.SDK;

/// <summary>Gives an entity type a description for the shop's hint.</summary>
public class CCShopDescription : CustomComponent, IShopDescriptionProvider
{
    public StringLocale ShopDescription = new();

    public string GetCustomDescription() => ShopDescription.ToString();
}
