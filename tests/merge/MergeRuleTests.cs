using static Cloverfold.Tests.Attic;

namespace Cloverfold.Tests;

using System.Linq;

public class MergeRuleTests
{
    static IElement Merge(string name)
    {
        Put(name, 3, 4).OnDrop(Put(name, 0, 0));
        return Grid.GetItem(new(3, 4));
    }

    [PlayTest(WithGameContent = true)]
    public void Every_chain_merges_to_its_top_and_every_source_gives_what_it_lists()
    {
        Start(20);
        Grid.Clear();
        foreach (var chain in Grid.Recipes.Select(static entry => entry.Recipe.Elements).Where(static chain => chain.Count > 1))
            for (var step = 0; step < chain.Count; step++)
                Assert.Equal(chain[Math.Min(step + 1, chain.Count - 1)], Merge(chain[step].ObjectName).Data);

        Pantry.Give("energy 500");
        foreach (var kind in ElementDatabase.EnumerateEntries().Where(static kind => kind.GetElementCopy().FindToolBox() is { Price.Count: > 0 }))
        {
            Grid.Clear();
            var source = Put(kind.ObjectName, 3, 4);
            var (box, energy) = (source.FindToolBox(), Pantry.Count("energy"));
            var taps = box.LeftTaps;
            for (var i = 0; i < taps + 2; i++)
                source.Tap();
            Assert.Equal((taps + 1, energy - taps), (Grid.Count, Pantry.Count("energy")));
            Assert.All(Grid.Except([source]), piece => Assert.Contains(kind, MergeTools.WhereCanGet[piece.Data]));
        }

        // A loose plank waits on the board while the shed is full.
        Grid.Clear();
        Pantry.Give("nail 40");
        var plank = Put("loose-plank", 0, 0);
        Play.Wait(0.5f);
        Assert.Equal(("loose-plank", 0), (At(0, 0), Pantry.Count("plank")));
        Pantry.Take("nail 20");
        plank.Tap();
        Assert.Equal(("", 1), (At(0, 0), Pantry.Count("plank")));

        Context.BubbleSpawner.spawnerEnable = true;
        foreach (var (name, bubbles) in ((string, int)[])[("pin", 0), ("lace", 0), ("spool", 2)])
        {
            for (var i = 0; i < 300; i++)
                Merge(name);
            Assert.Equal(Enumerable.Repeat("pincushion", bubbles), Grid.OfType<BubbleElement>().Select(static bubble => bubble.ParentElement.ToString()));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Taps_and_high_merges_feed_the_piggy_bank_once_after_any_number_of_loads()
    {
        Start(11);
        Valley.Reload();
        Valley.Reload();
        var bank = OfferManager.Instance.GetOffer<MoneyBox>();
        var before = bank.CurrentCount;
        Grid.GetItem(new(3, 4)).Tap();
        Merge("needle");
        Assert.Equal(before + 1, bank.CurrentCount);
        Merge("spool");
        Assert.Equal(before + 6, bank.CurrentCount);
    }

    [PlayTest]
    public void A_recoverable_source_wins_taps_back_during_play()
    {
        StartServices();
        var source = new ToolBoxState(new RandomDropBox(), 5, null) { Recoverable = true, UpdateInterval = 600 };
        source.Deserialize(new JsonObject { ["count"] = 4, ["startTime"] = Clocks.time - 1500 });
        source.Initialization(null, null);
        Assert.Equal(3, source.LeftTaps);
        Pass(200);
        Pass(200);
        Assert.Equal(4, source.LeftTaps);
    }
}
