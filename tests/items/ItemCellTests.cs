/*
 * Tests the cells that show items on a page: needs, purchases, hints, draggable recipes and bound
 * amounts. Most tests load the sample page through OpenPage, find a cell by its path, and then
 * change the inventory or play taps and drags with Play. Waits after a tap give windows time to
 * open or close before they are checked. The last test needs no page and works on an opened pantry
 * alone.
 */
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

/// <summary>Plays the sample page with the game's own cell templates.</summary>
public class ItemCellTests
{
    static UIItemHint Hint => WindowBase.GetElement<UIItemHint>();

    [PlayTest(WithGameContent = true)]
    public void A_need_cell_follows_the_inventory_and_forgets_its_item_when_it_is_reused()
    {
        OpenPage();
        var cell = Play.Find("Needs").Get<GUIList>().GetItem<MarkedItemPrefab>(1);
        (string, Color, bool, bool) Look() => (cell.Text.text, cell.Text.Color, cell.Mark.ActiveSelf, cell.InstantShowButton.SceneObject.ActiveSelf);

        Give("flour 2");
        // The cell needs 3 flour. With 2 it offers to buy the rest, and with 12 it shows the mark
        // instead, without being told to refresh.
        Assert.Equal(("2/3", GUIItem.BadColor, false, true), Look());
        Give("flour 10");
        Assert.Equal(("12/3", GUIItem.GoodColor, true, false), Look());

        // The cell now shows an egg, so the later loss of flour must not reach it: a handler left
        // from the old item would write over the 7.
        cell.Init(new Item(Kind("egg"), 7));
        Take("flour 12");
        Assert.Equal(("7", Color.White, false, false), Look());
        Assert.Equal(Kind("egg").Icon, cell.Image.Sprite);

        cell.Init(Kind("flour"), needed: 1, owned: 1);
        // A plain picture with a text must also clear the colour and the mark that the satisfied
        // need has just set.
        cell.Init(Kind("egg").Icon, "7");
        Assert.Equal(("7", Color.White, false, false), Look());
        Assert.Equal(Kind("egg").Icon, cell.Image.Sprite);
    }

    [PlayTest(WithGameContent = true)]
    public void A_buy_cell_sells_what_is_missing_at_the_shown_price_each_time()
    {
        OpenPage();
        var cell = Play.Find("Panel/Buy").Get<BuyItemPrefab>();
        var gems = Count("gem");

        Give("flour 1");
        // The cell wants 3 flour and 1 is there, so the price is that of the 2 missing ones, at
        // one gem each.
        Assert.Equal("2", cell.Price.text);
        Play.Tap("Panel/Buy/Buy");
        Assert.Equal((3, gems - 2, BuyItemPrefab.ItemMode.TaskComplete), (Count("flour"), Count("gem"), cell.Mode));

        Take("flour 1");
        Play.Tap("Panel/Buy/Buy");
        // Reaching the goal does not finish the cell for good: one flour less makes it sell again,
        // now for 1 gem and not for the earlier 2.
        Assert.Equal((3, gems - 3), (Count("flour"), Count("gem")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_explains_a_good_and_the_hint_sells_it_or_leads_to_its_source()
    {
        OpenPage();
        ItemData wanted = null;
        ItemSources.OnShowRequested += item => wanted = item;
        Play.Find("Panel/Buy").Get<ItemPrefab>().isPurchasable = true;

        TapAndWait("Money");
        // Money has no hint, so a tap on it opens nothing.
        Assert.False(Hint.IsOpened);

        TapAndWait("Panel/Buy");
        Assert.True(Play.Shows(Language.Get("flour_info", "Flour", "Windmill")));
        Play.Look("hint");
        TapAndWait("hint_buy".Localize());
        // The hint sells the full 3, as none are owned yet, and closes itself.
        Assert.Equal((3, false), (Count("flour"), Hint.IsOpened));

        // A tap on another good explains that one, and a second tap closes its hint.
        TapAndWait("Panel/Buy");
        TapAndWait("Wheat");
        Assert.Equal(Kind("wheat"), Hint.targetItem);
        TapAndWait("Wheat");
        Assert.False(Hint.IsOpened);
        TapAndWait("Wheat");
        TapAndWait("show".Localize());
        Assert.Equal(Kind("wheat"), wanted);

        // Without an element it opens at the pointer.
        Hint.Init(Kind("egg"));
        Assert.True(Hint.IsOpened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_recipe_follows_the_pointer_and_every_drag_ends_once()
    {
        OpenPage();
        var cells = Play.Find("Recipes").Get<GUIList>();
        var (bun, locked) = (cells.GetItem<DragItemPrefab>(1), cells.GetItem<DragItemPrefab>(2));
        var home = SimulatedPlayer.PlaceOf(bun.SceneObject);
        var events = new List<string>();
        DragItemPrefab.OnDragStart += id => events.Add(Item.Get(id).ObjectName);
        DragItemPrefab.OnDragEnd += (_, isCanceled) => events.Add(isCanceled ? "cancelled" : "dropped");

        // A press on another recipe explains that one at once.
        Play.Tap(SimulatedPlayer.PlaceOf(cells.GetItem<DragItemPrefab>(0).SceneObject));
        // The hint of the first recipe is open by now, and the next press has to replace it.
        Play.Wait(0.6f);
        Play.Press(home);
        Play.Wait(0.5f);
        Assert.True(Play.Shows(Language.SecToTime(240)) && Play.Shows("0/1"));
        Play.Look("recipe");
        Play.MoveTo(new Vector2(100, 400));
        // The page may refresh a cell in the middle of a drag. Setting the same recipe again must
        // neither end the drag nor pull the picture back from the pointer.
        bun.Init(bun.Recipe, null, showItemCount: true);
        Play.Wait(0.5f);
        Assert.False(Hint.IsOpened);
        Assert.InRange(Vector2.Distance(new(100, 400), SimulatedPlayer.PlaceOf(bun.ClickTarget.SceneObject)), 0, 1);
        Play.Look("dragged");
        Play.Release();
        Assert.InRange(Vector2.Distance(home, SimulatedPlayer.PlaceOf(bun.ClickTarget.SceneObject)), 0, 1);

        // A short way of 60 pixels is no drop and ends as cancelled. The locked recipe after it
        // cannot be dragged and adds no events.
        Play.Drag(home, home + new Vector2(0, 60));
        Play.Drag(SimulatedPlayer.PlaceOf(locked.SceneObject), new Vector2(100, 400));
        Play.Press(home);
        Play.MoveTo(new Vector2(100, 400));
        // Clearing the list takes the cell away under the pointer. That cancels the drag at once,
        // and the release afterwards must not end it a second time.
        cells.Clear();
        Assert.False(bun.ClickTarget.SceneObject.ActiveInTree);
        Play.Release();

        Assert.Equal(["bun", "dropped", "bun", "cancelled", "bun", "cancelled"], events);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tool_counts_down_and_tells_when_its_time_is_over()
    {
        OpenPage();
        var tool = Play.Find("Recipes").Get<GUIList>().GetItem<DragItemPrefab>(3);
        var ends = 0;
        tool.StartTimer(Clocks.time + 100, 100, () => ends++);

        Pass(50);
        // The value is the time left, about 50 of 100 seconds, less the little that passes while
        // the test runs.
        Assert.InRange(tool.Progress.Value, 48, 50);
        Pass(60);
        // One more second shows that the end is told once and not again in later frames.
        Pass(1);

        Assert.Equal((1, false), (ends, tool.Progress.SceneObject.ActiveSelf));
    }

    [PlayTest]
    public void A_bound_amount_follows_the_inventory_while_it_is_watched()
    {
        Open();
        var bound = new BDItem(Amounts("log 3")[0]);
        var seen = new List<bool>();
        // The handler hears of changes to the answer, not of each change in the count: 2 of 3 logs
        // is still not enough and adds nothing.
        bound.IsEnough.OnChanged += () => seen.Add(bound.IsEnough.Value);

        Give("log 2");
        Give("log 1");
        bound.Value = Amounts("log 4")[0];
        // A load raises no item events, but the bound amount must still notice that 9 logs are
        // enough for 4.
        LoadInventory("""{"st":[{"i":[{"n":6,"c":"9"}],"n":"shed"}]}""");

        Assert.Equal([true, false, true], seen);
    }

    static void OpenPage()
    {
        SceneStore.Load("samples/pages/items");
        // The page fills its lists after loading, so cells can be looked up only when the recipes
        // are there.
        Play.WaitFor("Recipes/drag-cell");
        Give("gem 10");
        Play.Wait(1);
    }

    static void TapAndWait(string target)
    {
        Play.Tap(target);
        Play.Wait(0.6f);
    }
}
