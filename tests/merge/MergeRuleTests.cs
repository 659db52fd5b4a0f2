/*
 * Checks the rules of play on the merge board: what two pieces become, what tapping a source costs
 * and gives, and how states and conditions change with time or progress. A test starts the game or
 * just its services, puts pieces on Grid and compares names and counts with the expected ones.
 * Merge is the shared step that drops one piece on an equal one. The steps inside a test build on
 * the same board, stores and clock, so their order counts.
 */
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
        // Two pieces from the top of a chain stay as they are, so the expected index stops at
        // Count - 1: a chain of three gives 1, 2 and 2.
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
            // The two taps beyond what the source has left must neither give a piece nor cost
            // energy. With 5 taps left, 7 tries end with 6 pieces, the source included, and 5
            // energy less.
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
        // Taking nails makes the room that the plank lacked, so the same piece can now be tapped
        // into the store.
        Pantry.Take("nail 20");
        plank.Tap();
        Assert.Equal(("", 1), (At(0, 0), Pantry.Count("plank")));

        Context.BubbleSpawner.spawnerEnable = true;
        // Bubbles are counted on the whole board, so spool has to come last: its two would spoil
        // the counts of zero.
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
        // If each load left one more listener behind, a single gain would be counted several times
        // and the sum below would pass 1.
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
        // The count is of used taps, so 5 - 4 leaves 1. The 1500 seconds hold two intervals of
        // 600, which makes 3 taps and leaves 300 seconds over. Two passes of 200 bring these to
        // 700, enough for the fourth tap.
        source.Deserialize(new JsonObject { ["count"] = 4, ["startTime"] = Clocks.time - 1500 });
        source.Initialization(null, null);
        Assert.Equal(3, source.LeftTaps);
        Pass(200);
        Pass(200);
        Assert.Equal(4, source.LeftTaps);
    }

    [PlayTest(WithGameContent = true)]
    public void A_state_can_merge_by_its_own_recipe_or_turn_into_another_piece_in_time()
    {
        Start();
        Grid.Clear();
        var chain = new MergeRecipeData();
        StoredFields.Find(typeof(MergeRecipeData), "_recipe").Set(chain, new ListRecipe([Kind("pin"), Kind("penny")]));
        // The usual chain leads from pin to needle and the state's own from pin to penny, so the
        // result tells which recipe was used.
        foreach (var (prefersUsual, result) in ((bool, string)[])[(true, "needle"), (false, "penny")])
        {
            var state = new CustomMorphOnMerge();
            StoredFields.Find(typeof(CustomMorphOnMerge), "_recipe").Set(state, chain);
            StoredFields.Find(typeof(CustomMorphOnMerge), "_useDefaultRecipe").Set(state, prefersUsual);
            PutWith(state, 0).OnDrop(Put("pin", 1, 0));
            Assert.Equal((result, ""), (At(0, 0), At(1, 0)));
        }

        for (var x = 0; x < 2; x++)
        {
            var bubble = new BubbleState { Element = Kind("quilt"), ConvertElement = Kind("penny") };
            StoredFields.FromJson("""{"_delayTime":60}""", bubble);
            PutWith(bubble, x);
        }
        Assert.Equal("pin pin", $"{At(0, 0)} {At(1, 0)}");
        // Only the first bubble is bought. The other runs past its 60 seconds and converts, while
        // the bought quilt must not be converted as well.
        Grid.GetItem(new(0, 0)).StateAs<BubbleState>().BuyElement();
        Pass(61);
        Assert.Equal("quilt penny", $"{At(0, 0)} {At(1, 0)}");

        static IElement PutWith(MergeElementState state, int x)
        {
            var piece = new StateMergeElement(Kind("pin").GetElementCopy(), new Vantor.Game.MergeStates.StateMachine([state]));
            Grid.Remove(new Int2(x, 0));
            Grid.Add(piece, new Int2(x, 0));
            return piece;
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Content_can_wait_until_a_level_of_a_chain_has_been_seen()
    {
        Start();
        var chain = Grid.GetRecipe(Kind("pin")).Elements;
        var seen = new ConditionKnowMergeElementLevel { Element = chain[4] };
        var top = new ConditionKnowMergeElementLevel { Element = chain[^1] };
        seen.Init();
        top.Init();
        Assert.False(seen.IsTrue || top.IsTrue);
        Put(chain[3].ObjectName, 3, 3);
        Assert.False(seen.IsTrue);
        // The piece at index 4 itself is never put down: a higher one counts as having reached its
        // level. The last piece must stay unseen, so the chain needs more than six pieces.
        Put(chain[5].ObjectName, 3, 3);
        Assert.Equal((true, false), (seen.IsTrue, top.IsTrue));
        Valley.Reload();
        Assert.Equal((true, false), (seen.IsTrue, top.IsTrue));
    }
}
