/*
 * Load writes 4,000 seeds as text, loads them and hands over the database unregistered; each
 * figure then registers it and looks up seeds by id, name or category. A seed's price equals its
 * id, which LookUp and Register use to check what they found: if that is wrong, they return NaN.
 */
namespace Cloverfold.Bench;

/// <summary>Measures how fast a large database loads and how fast its lookups are.</summary>
static class Databases
{
    const int Count = 4000;

    public sealed class SeedDatabase : Database<SeedDatabase, Seed>;

    public sealed class Seed : DatabaseEntry<SeedDatabase, Seed>
    {
        public int price;
    }

    [Figure("looking up an id among 4,000 entries", 20, "ns")]
    static double LookUp()
    {
        Load().Register();
        // A run adds 8,002,000, so more than 268 runs would overflow this int.
        var sum = 0;
        var time = Median.Run(50, () =>
        {
            for (var id = 1; id <= Count; id++)
                sum += SeedDatabase.Get(id).price;
        });
        return sum > 0 ? time * 1e9 / Count : double.NaN;
    }

    [Figure("bytes allocated by 4,000 look-ups", 0, "B")]
    static double LookUpMemory()
    {
        Load().Register();
        // One look-up comes before the count, so that its one-time work is left out.
        SeedDatabase.Get(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var id = 1; id <= Count; id++)
            SeedDatabase.Instance[id].ToString();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    [Figure("registering 4,000 entries and building their tables", 20, "ms")]
    static double Register()
    {
        var database = Load();
        var found = 0;
        var time = Median.Run(1, () =>
        {
            database.Register();
            // The two look-ups of the last seed add 4,000 each, and the category Field, which has
            // the even ids, adds 2,000. So found must be 10,000, and a second run would break the
            // check.
            found += SeedDatabase.Get(Count).price + SeedDatabase.Get($"Seed{Count}").price + database.GetByCategory(Database.GetCategoryHash("Field")).Count;
        });
        return found == 2 * Count + Count / 2 ? time * 1000 : double.NaN;
    }

    static SeedDatabase Load()
    {
        var text = new StringBuilder("!SeedDatabase\ncategories: { Field: {}, Garden: {} }\nentries:\n");
        for (var id = 1; id <= Count; id++)
            text.Append($"  Seed{id}: {{ id: {id}, price: {id}, category: {(id % 2 == 0 ? "Field" : "Garden")} }}\n");
        var folder = System.IO.Directory.CreateTempSubdirectory("cloverfold-data").FullName;
        System.IO.File.WriteAllText(System.IO.Path.Combine(folder, "seeds.yaml"), text.ToString());
        AssetStore.Open(folder);
        // The database must be in memory before its folder is deleted.
        var database = SeedDatabase.Instance;
        System.IO.Directory.Delete(folder, recursive: true);
        // Callers register the database themselves, and Register times just that.
        database.Unregister();
        return database;
    }
}
