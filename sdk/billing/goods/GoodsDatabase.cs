namespace Vantor.SDK;

/// <summary>All bundles. The bank shows a category as a page.</summary>
public class GoodsDatabase : Database<GoodsDatabase, GoodsData, GoodsDatabase.CategorySettings>
{
    static List<GoodsData> All => [.. EnumerateEntries()];

    public static GoodsData GetByName(string name) => All.Find(goods => goods.ObjectName == name);

    public static GoodsData GetByShopTag(string shopTag) => All.Find(goods => goods.ShopTag == shopTag);

    public static GoodsData[] GetListByType(BundleType bundleType) => [.. All.FindAll(goods => goods.GetBundleType == bundleType)];

    public class CategorySettings : Settings;
}
