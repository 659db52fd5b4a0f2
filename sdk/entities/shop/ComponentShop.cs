namespace Vantor.SDK;

/// <summary>The controller of the entity types that can be bought.</summary>
public class ComponentShop : ComponentController<ComponentShopSettings, ComponentShopData>
{
    public override string NameShort => "SHOP";
    public override string NameFull => "Shop";
}
