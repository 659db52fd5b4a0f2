namespace Cloverfold.Tests;

public class LegacyDatabaseTests
{
    public sealed class Shelf : PileAspect<Shelf>
    {
        PileEntry entry;

        public override PileEntry Entry => entry;
        public override bool TryInitialize(PileEntry entry) => (this.entry = entry) != null;
        public override IEnumerable<(Type, DataRequirement)> GetUsedDataTypes() => [];
    }

    public sealed class Good : LegacyPileAspect<Good, Shelf>
    {
        protected override bool Initialize(PileEntry entry) => !entry.Name.StartsWith('_');
        protected override IEnumerable<(Type, DataRequirement)> GetUsedSubDataTypes() => [];
    }

    public sealed class GoodData : LegacyData
    {
        public override Type AspectType => typeof(Good);
    }

    public sealed class GoodDatabase : LegacyDatabase<GoodDatabase, Good, Shelf, GoodData, Database.Settings>;

    public sealed class Cart : DataAsset
    {
        public Good load;
    }

    [PlayTest]
    public void Entries_of_piles_answer_like_those_of_a_database()
    {
        Content.Open("cart.yaml", "!Cart\nload: goods flour\n", "databases/goods.yaml", """
            !Pile
            settings: [ !PileCategorySettings { categories: [ Food ] } ]
            entries:
              flour: [ !LegacyIDData { ID: 3 }, !PileCategoryData { category: Food } ]
              bread: [ !LegacyIDData { ID: 4 } ]
              honey: [ !LegacyIDData { ID: 8197 } ]
              _draft: [ !LegacyIDData { ID: 5 } ]
              wind: []
            """);
        var food = Database.GetCategoryHash("Food");

        Assert.Equal(["flour", "bread", "honey"], GoodDatabase.EnumerateEntries().Select(static good => good.name));
        Assert.Equal("bread", GoodDatabase.Instance[4].name);
        // An id may name another package than that of the pile.
        Assert.Equal("honey", GoodDatabase.Get(8197).name);
        Assert.True(GoodDatabase.Get(5) == null);
        Assert.Equal("flour", Assert.Single(GoodDatabase.GetWithCategory(food)).name);
        Assert.Equal("Food", GoodDatabase.Instance.GetCategoryName(food));
        var load = AssetStore.Load<Cart>("cart").load;
        Assert.True(load == GoodDatabase.Get("flour"));
        Assert.Equal(3, load.ID);

        Good.Reference saved = 3;
        Pile.RedirectAdd(this, [(load.Key, GoodDatabase.Get("bread").Key)]);
        Assert.Equal(4, saved.ID);
        Assert.Equal(4, GoodDatabase.GetRedirectedIDGlobal(3));
        Assert.Empty(GoodDatabase.GetWithCategory(food));

        EngineObject.DestroyNow(AssetStore.Load<Pile>("databases/goods"));
        Assert.True(load == null);
        Assert.Empty(GoodDatabase.Instance.Entries);
    }
}
