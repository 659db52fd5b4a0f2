namespace Vantor.SDK;

/// <summary>An entity or a custom component that describes its type in the shop's hint.</summary>
public interface IShopDescriptionProvider
{
    string GetCustomDescription();
}
