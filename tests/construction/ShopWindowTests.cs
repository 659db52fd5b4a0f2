using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class ShopWindowTests
{
    [PlayTest(WithGameContent = true)]
    public void Cells_tell_the_price_the_count_and_why_not()
    {
        Open(7);
        Valley.Create("bakery");
        Valley.Create("sawmill");
        (string Type, string Shown)[] cases =
        [
            ("dairy", "Ready 350 0/1"),
            ("field", "Ready 84 4/10"),
            ("bakery", "NeedLevel 2230 1/1 Level 10"),
            ("pier", "NeedLevel   Level 19"),
            ("sawmill", "BoughtOut"),
        ];
        foreach (var (type, shown) in cases)
        {
            var cell = Shopping.Cell(type);
            Assert.Equal(shown, $"{cell.Mode.Value} {cell.Price.Value?.Count} {cell.CountText.Value} {cell.NeedLevelText.Value}".Trim());
            Assert.True(cell.IsHighlighted.Value);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Every_type_with_a_price_has_a_tab_and_what_can_be_bought_comes_first()
    {
        Open(9);
        foreach (var type in EntityDatabase.EnumerateEntries())
            if (type.GetData<ComponentShopData>().ShopPacks.Length > 0)
                Assert.True(ShopWindow.instance.GetItemPath(type) != null, $"No tab lists {type.ObjectName}.");

        Shopping.Cell("bakery");
        var names = new List<ShopItem.ShopItemInfo>(ShopWindow.instance.Entries).ConvertAll(static entry => entry.Data.ObjectName);
        Assert.Equal(["sawmill", "bakery", "dairy", "jam-kitchen", "kiln", "windmill", "smithy"], names[..7]);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("EN")]
    [InlineData("RU")]
    public void News_are_marked_until_their_tab_was_looked_at(string language)
    {
        Open(11);
        Language.SwitchLanguage(Enum.Parse<LanguageCode>(language));
        Valley.Reload();
        NewsReport.CreateReport(11);
        ShopButton.Instance.RefreshNewCount();
        var badge = ShopButton.Instance.Transform.Find("Badge/Count").SceneObject.Get<Text>();
        Assert.Equal(ShopWindow.GetCountOfNew().ToString(), badge.text);
        Play.Look("button " + language);

        Play.Tap(SimulatedPlayer.PlaceOf(ShopButton.Instance.SceneObject));
        for (var tab = 0; tab < ShopWindow.instance.Categories.Count; tab++)
        {
            ShopWindow.instance.OnTabClick(tab);
            Play.Wait(0.4f);
            if (tab == 0)
                Assert.Contains(ShopWindow.instance.Entries, entry => entry.IsNew && entry.Data.ObjectName == "raspberry-bush");
            Play.Look($"tab {tab} {language}");
        }
        Play.Tap(SimulatedPlayer.PlaceOf(Shopping.Cell("bakery").Transform.Find("Info").SceneObject));
        Play.Wait(0.5f);
        Assert.Equal(10, Play.Find("Hint/Panel/Icons").Get<GUIList>().Count);
        Play.Look("hint " + language);
        Play.Press(Key.Escape);

        Assert.False(badge.IsActiveAndEnabled);
    }

    [PlayTest(WithGameContent = true)]
    public void A_drag_along_the_list_scrolls_and_buys_nothing()
    {
        Open(30);
        Shopping.Cell("sawmill");
        ShopWindow.instance.Items.ScrollTo(0);
        var before = ShopWindow.instance.scroller.Content.AnchoredPosition.X;

        Play.Drag(new Vector2(1100, 250), new Vector2(200, 300));

        Assert.True(ShopWindow.instance.scroller.Content.AnchoredPosition.X < before - 700);
        Assert.Null(Map.DraggedObject);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_beside_a_hint_closes_only_the_hint()
    {
        Open(5);
        Play.Tap(SimulatedPlayer.PlaceOf(ShopButton.Instance.SceneObject));
        Play.Tap(SimulatedPlayer.PlaceOf(Shopping.Cell("bench").Transform.Find("Info").SceneObject));
        Play.Wait(1);
        TapMeadow(true);
        TapMeadow(false);

        Valley.Tap(Build("bakery"));
        Play.Tap(CellOf("bread"));
        Play.Wait(1);
        Assert.True(GUIManager.IsWindowOpened<UIItemHint>());
        TapMeadow(true);
        Assert.False(GUIManager.IsWindowOpened<UIItemHint>());
        TapMeadow(false);

        static void TapMeadow(bool staysOpen)
        {
            Play.Tap(new Vector2(30, 460));
            Play.Wait(1);
            Assert.Equal(staysOpen, GUIManager.Instance.AnyWindowsOpened(true));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_hint_shows_the_description_that_a_type_brings_along()
    {
        Open(5);
        var bench = Valley.Type("bench");
        bench.SerializedBahaviour.AddComponent(new CCShopDescription { ShopDescription = "bench_hm" });
        Play.Tap(SimulatedPlayer.PlaceOf(ShopButton.Instance.SceneObject));
        Play.Tap(SimulatedPlayer.PlaceOf(Shopping.Cell("bench").Transform.Find("Info").SceneObject));
        Play.Wait(0.5f);
        Assert.True(Play.Shows("bench_hm".Localize()) && !Play.Shows("bench_info".Localize()));
    }
}
