/*
 * Answers shop questions on an entity type by fetching its ComponentShopData and calling the
 * method of the same purpose there. It keeps no state and holds no shop rules, so prices, limits
 * and times have to be changed in the data class.
 */
namespace Vantor.SDK;

/// <summary>Forwards questions about an entity type to its shop data.</summary>
[Obsolete("Use methods from GetData<ComponentShopData>() instead")]
public static class ExShop
{
    public static EntityBuildData GetPack(this EntityData type, Player player) => Shop(type).GetPack(player);
    /// <summary>
    /// Takes level, count and population as plain numbers, so a pack can be looked up for a state
    /// that no player is in.
    /// </summary>
    public static EntityBuildData GetPack(this EntityData type, int level, int count, int population) => Shop(type).GetPack(level, count, population);
    public static int GetBuildTime(this EntityData type, Player player) => Shop(type).GetBuildTime(player);
    public static CanBuyInfo CanBuy(this EntityData type, Player player) => Shop(type).CanBuy(player);
    public static List<Item> GetBuildReward(this EntityData type, Player player) => Shop(type).GetBuildReward(player);
    public static EntityData GetParent(this EntityData type, Player player) => Shop(type).GetParent(player);
    public static int GetMaximum(this EntityData type, Player player) => Shop(type).GetMaximum(player);
    public static int GetParentsRequired(this EntityData type, Player player) => Shop(type).GetParentsRequired(player);
    public static int GetMinLevel(this EntityData type) => Shop(type).GetMinLevel();
    public static Item SellPrice(this EntityData type) => Shop(type).SellPrice();
    public static int BuildTime(this EntityData type) => Shop(type).GetBuildTime();
    public static List<Item> BuildReward(this EntityData type) => Shop(type).GetBuildReward();
    /// <summary>
    /// The one forwarder that tests for a null type; it then answers with NoPrice and does not
    /// reach Shop.
    /// </summary>
    public static Item Price(this EntityData type) => type == null ? ComponentShopData.NoPrice() : Shop(type).GetPrice();
    public static CanBuyInfo Buyable(this EntityData type) => Shop(type).CanBuy();
    public static int MaxCount(this EntityData type) => Shop(type).GetMaximum();
    public static int MinLevel(this EntityData type) => GetMinLevel(type);

    /// <summary>
    /// The forwarders use the result without a null check, so the type must carry
    /// ComponentShopData.
    /// </summary>
    static ComponentShopData Shop(EntityData type) => type.GetData<ComponentShopData>();
}
