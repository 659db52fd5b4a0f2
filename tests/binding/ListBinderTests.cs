/*
 * Checks the binders for lists, bars and timers against a market tree. Open writes the market and
 * the row template given by the test, and returns the Market component with its root. Tests then
 * change the values of Market, and Rows reads the texts of the list back in tree order.
 * StartServices comes first, as rows that hide and timers need time to pass.
 */
using System.Collections.ObjectModel;

namespace Cloverfold.Tests;

public class ListBinderTests
{
    public class Market : SceneComponent, IViewModel
    {
        public BDList<string> Goods { get; } = new();
        public BDAction Finished { get; } = new();
        public BDTimer Closing { get; } = new();
        public BDNumber Sold { get; } = new(3);
        public BDNumber Room { get; } = new(10);
    }

    /// <summary>
    /// The list hands each element to ApplyData, which puts it into Name for the binder in the row.
    /// AnimationFinished starts true, so a row holds up nothing unless a test says so.
    /// </summary>
    public class GoodsRow : BindableGUIItem<string>, IBindingAnimated
    {
        public BDString Name { get; } = new();

        public BDBool AnimationFinished { get; } = new(true);

        protected override void ApplyData(string data) => Name.Value = data;
    }

    /// <summary>
    /// A null animation means the row goes at once, which "plain" uses; other rows stay for half a
    /// second.
    /// </summary>
    public class Leaving : SceneComponent, IGUIItemAnimation
    {
        public IEnumerator GetHideAnimation() => SceneObject.Get<GoodsRow>().Value == "plain" ? null : Wait();

        static IEnumerator Wait()
        {
            yield return Yield.Seconds(0.5f);
        }
    }

    static (Market Market, SceneObject Root) Open(string row)
    {
        StartServices();
        Content.Open("row.yaml", row, "market.yaml", """
            rect: { size: 100 100 }
            Market: {}
            children:
              List:
                GUIList: { prefab: row }
                BindGUIList: { owner: Market, key: Goods }
                BindAnimationsComplete: { owner: Market, key: Finished }
              Bar: { UIValueSlider: {}, BindSlider: { value: { owner: Market, key: Sold }, max: { owner: Market, key: Room } } }
              Clock: { UITimeSlider: {}, BindTimerSlider: { owner: Market, key: Closing } }
            """);
        var root = AssetStore.Load<SceneObject>("market").Clone(null, active: true);
        // Fails early when the row text or the market has a mistake, so a test does not go on with
        // binders that never worked.
        Assert.Equal("", Content.Told);
        Assert.Empty(ContentChecks.Run());
        return (root.Get<Market>(), root);
    }

    /// <summary>The shown rows from top to bottom.</summary>
    static string Rows(SceneObject root)
    {
        var rows = new List<string>();
        foreach (var text in root.Transform.Find("List").SceneObject.GetAllBelow<Text>())
            rows.Add(text.text);
        return string.Join(' ', rows);
    }

    [PlayTest]
    public void A_list_follows_its_elements_in_order()
    {
        var (market, root) = Open("rect: { size: 100 20 }\nGoodsRow: {}\nText: {}\nBindText: { owner: GoodsRow, key: Name, isLocaleTag: Disabled }");
        Assert.Equal("", Rows(root));
        foreach (var name in "abcd")
            market.Goods.Add(name.ToString());
        Assert.Equal("a b c d", Rows(root));
        // Without a it is b c d. Moving place 2 to 0 gives d b c, and writing place 1 gives d x c.
        market.Goods.Remove("a");
        market.Goods.Value.Move(2, 0);
        market.Goods.Value[1] = "x";
        Assert.Equal("d x c", Rows(root));
        // The binder moves over to the new collection, and the next Add shows that it is listening
        // there.
        market.Goods.Value = new ObservableCollection<string> { "new" };
        market.Goods.Add("er");
        Assert.Equal("new er", Rows(root));
        market.Goods.Clear();
        Assert.Equal("", Rows(root));

        root.SetActive(false);
        // Elements added while the list is inactive are picked up when it is activated, not
        // before.
        market.Goods.Add("late");
        Assert.Equal("", Rows(root));
        root.SetActive(true);
        Assert.Equal("late", Rows(root));
    }

    [PlayTest]
    public void Entries_may_leave_in_style()
    {
        var (market, root) = Open("rect: { size: 100 20 }\nGoodsRow: {}\nLeaving: {}\nText: {}\nBindText: { owner: GoodsRow, key: Name, isLocaleTag: Disabled }");
        market.Goods.Replace(["a", "b", "plain", "c"]);
        market.Goods.Remove("b");
        market.Goods.Remove("plain");
        market.Goods.Value.Insert(0, "first");
        // The row of b is still hiding and keeps its place between a and c, while plain is gone.
        // The new first element must land before them in spite of the leftover row.
        Assert.Equal("first a b c", Rows(root));

        // The element is added again before its old entry has finished hiding.
        market.Goods.Add("b");
        Assert.Equal("first a b c b", Rows(root));
        Play.Wait(1);
        // A second is longer than the hiding of half a second: the old b has left, and the new one
        // stands at the end.
        Assert.Equal("first a c b", Rows(root));

        market.Goods.Remove("c");
        // Switching off cuts the hiding short, so c is not there on return.
        root.SetActive(false);
        root.SetActive(true);
        Assert.Equal("first a b", Rows(root));
    }

    [PlayTest]
    public void An_action_waits_for_all_entries()
    {
        var (market, root) = Open("rect: { size: 100 20 }\nGoodsRow: {}\nText: {}");
        market.Goods.Replace(["a", "b"]);
        var rows = root.GetAllBelow<GoodsRow>();
        rows[1].AnimationFinished.Value = false;
        var count = 0;
        market.Finished.Value = () => count++;
        Play.Frames(2);
        Assert.Equal(0, count);
        // The last row is finished, but the action does not run inside this write; it follows
        // within the next frames.
        rows[1].AnimationFinished.Value = true;
        Assert.Equal(0, count);
        Play.Frames(2);
        Assert.Equal(1, count);
    }

    [PlayTest]
    public void Bars_show_numbers_and_timers()
    {
        var (market, root) = Open("GUIItem: {}");
        Play.Frames(1);
        var bar = root.Transform.Find("Bar").SceneObject.Get<UIValueSlider>();
        Assert.Equal((3, 10), (bar.Value, bar.MaxValue));
        market.Sold.Value = 4;
        Assert.Equal(4, bar.Value);

        var clock = root.Transform.Find("Clock").SceneObject.Get<UITimeSlider>();
        var timer = new TimerInfo(60);
        timer.StartTimer();
        market.Closing.Value = timer;
        Play.Wait(10);
        Assert.Equal((50, 60), (clock.RealValue, clock.MaxValue));
        root.SetActive(false);
        Play.Wait(5);
        // Five seconds pass while the clock is inactive, and it keeps the 50 it showed last.
        Assert.Equal(50, clock.RealValue);
    }
}
