/*
 * Binds a text to Purse.Coins and changes the number 10,000 times a run, to find the time and the
 * memory of one change. Both figures get their number from Bind and change it with Count.
 */
namespace Cloverfold.Bench;

/// <summary>What a change of a bound number costs, without drawing the text.</summary>
static class Bindings
{
    const int times = 10_000;

    public sealed class Purse : SceneComponent, IViewModel
    {
        public BDNumber Coins { get; } = new();
    }

    [Figure("a bound number changed", 5, "µs")]
    static double ChangedNumber()
    {
        var coins = Bind();
        return 1e6 / times * Median.Run(60, () => Count(coins));
    }

    [Figure("bytes for a changed number, beside its text", 0, "B")]
    static double ChangedNumberBytes()
    {
        var coins = Bind();
        Count(coins);
        // The Count before this keeps one-time allocations out. From the bytes of the second,
        // those of 10,000 strings of six characters are taken off: 480,000 less 400,000 would give
        // 8.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Count(coins);
        var middle = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++)
            _ = new string('0', 6);
        return (middle - before - (GC.GetAllocatedBytesForCurrentThread() - middle)) / (double)times;
    }

    static BDNumber Bind()
    {
        Directory.CreateDirectory(AppFiles.DataFolder);
        // Owner and key must match the class Purse and its property Coins.
        File.WriteAllText(Path.Combine(AppFiles.DataFolder, "purse.yaml"),
            "rect: { size: 200 40 }\nPurse: {}\nText: {}\nBindNumber: { owner: Purse, key: Coins }\n");
        AssetStore.Open(AppFiles.DataFolder);
        var purse = AssetStore.Load<SceneObject>("purse").Clone(new SceneObject("canvas").Add<Canvas>().Transform, active: true);
        GameLoop.Frame(0.016f);
        return purse.Get<Purse>().Coins;
    }

    /// <summary>The numbers have six characters, such as 20 000.</summary>
    static void Count(BDNumber coins)
    {
        // Each value differs from the one before, also when a run starts again at 20 000 after 29
        // 999.
        for (var i = 0; i < times; i++)
            coins.Value = 20_000 + i;
    }
}
