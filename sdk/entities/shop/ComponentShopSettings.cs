/*
 * Binds the generic ComponentSettings base to ComponentShop and adds no members.
 */
namespace Vantor.SDK;

public class ComponentShopSettings : ComponentSettings<ComponentShop>;
