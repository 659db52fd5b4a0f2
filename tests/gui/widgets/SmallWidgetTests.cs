namespace Cloverfold.Tests;

public class SmallWidgetTests
{
    static readonly List<object> told = [];

    static string Told()
    {
        var all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    static T Open<T>(string text) where T : class
    {
        StartServices();
        Content.Open("part.yaml", text);
        var part = AssetStore.Load<SceneObject>("part").Clone(null, active: true);
        Assert.Equal("", Content.Told);
        return part.GetBelow<T>();
    }

    [PlayTest]
    public void A_button_gives_way_around_its_middle_and_springs_back()
    {
        var button = Open<EnhancedButton>("""
            Canvas: {}
            children:
              Button:
                rect: { anchor: top-right, size: 100 50 }
                Image: { Color: 804020 }
                ScaleTween: {}
                ColorTween: {}
                EnhancedButton: { scaleTweener: [ Button ], colorTweener: [ Button ] }
            """);
        button.OnTap += pressed => told.Add(pressed);
        var middle = ((RectTransform)button.Transform).Rect.Center;
        Assert.Equal(Vector2.Zero, middle);
        button.OnPointerDown(null);
        Play.Wait(0.2f);
        Assert.Equal(0.9f, button.Transform.LocalScale.X, 0.001);
        button.OnPointerUp(null);
        Play.Wait(0.2f);
        Assert.Equal((Vector3.One, (Color)new Color32(0x80, 0x40, 0x20)), (button.Transform.LocalScale, button.SceneObject.Get<Image>().Color));
        Assert.Equal("True False", Told());

        // A window may close under the finger.
        button.OnPointerDown(null);
        Play.Wait(0.2f);
        button.SceneObject.SetActive(false);
        button.SceneObject.SetActive(true);
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }

    [PlayTest]
    public void A_tab_shows_whether_it_is_chosen_and_what_is_new()
    {
        var tab = Open<TabItem>("TabItem: {}");
        tab.Selected.OnChanged += () => told.Add(tab.Selected.Value);
        tab.Init(null, 12, true, 7, number => told.Add(number), "Fish");
        tab.Init(null, "Fish", true, 7, number => told.Add(number));
        Assert.Equal((TabItem.CountOfNewState.HaveNew, "12"), (tab.CountState.Value, tab.CountOfNew.Value));
        tab.Reset(false);
        Assert.Equal(TabItem.CountOfNewState.HaveNew, tab.CountState.Value);
        tab.Reset(true, 0);
        Assert.Equal(TabItem.CountOfNewState.Hidden, tab.CountState.Value);
        tab.Click.Value();
        Assert.Equal("Selected Unselected Selected 7", Told());
        tab.SceneObject.SetActive(false);
        Assert.Equal((TabItem.SelectedState.Unselected, null), (tab.Selected.Value, tab.Click.Value));
    }

    [PlayTest]
    public void An_icon_hides_the_frame_of_an_empty_label_only()
    {
        var icon = Open<IconPrefab>("""
            IconPrefab: { Image: Icon, Text: Frame/Label, TextPanel: Frame }
            children: { Icon: { Image: {} }, Frame: { children: { Label: { Text: {} } } } }
            """);
        icon.Init(null, "");
        Assert.False(icon.TextPanel.ActiveSelf);
        icon.Init((ILabeledIcon)null);
        Assert.Equal((true, "?"), (icon.TextPanel.ActiveSelf, icon.Text.text));
    }

    [PlayTest]
    public void Entries_come_one_after_the_other()
    {
        Content.Open("row.yaml", "SmallWidgetTests.Named: {}");
        var list = Open<GUIListDelayed>("GUIListDelayed: { prefab: row }");
        list.InitPack<Named>([["egg", 2], ["nail", 5], ["egg"], ["hay", 1]], "Show");
        Assert.Equal("egg2", Told());
        Play.Wait(0.3f);
        Assert.Equal("nail5", Told());
        Play.Wait(0.5f);
        Assert.Equal(("hay1", 4), (Told(), list.Count));
    }

    public class Named : GUIItem
    {
        public void Show(string name, int count) => told.Add(name + count);
    }

    [PlayTest]
    public void Animated_entries_wait_for_those_before_them()
    {
        Content.Open("grow.yaml", "!AnimController\nGrow: { scale: 0 > 1@0.1 }", "row.yaml", "GUIItem: {}\nAnimator: { Controller: grow }\nGUIItemAnimDelay: {}");
        var list = Open<GUIList>("GUIList: { prefab: row }");
        for (var i = 0; i < 3; i++)
            list.GetItem(i).Init();
        string Seen() => string.Join(' ', System.Linq.Enumerable.Select(list, item => item.Transform.LocalScale.X));
        Play.Frames(1);
        Assert.Equal("0 0 0", Seen());
        Play.Wait(0.1f);
        Assert.EndsWith(" 0 0", Seen());
        Assert.NotEqual("0 0 0", Seen());
        Play.Wait(0.3f);
        Assert.Equal("1 1 1", Seen());
    }

    [PlayTest]
    [InlineData(5, 0.5f)]
    [InlineData(0, 0)]
    [InlineData(40, 1)]
    public void Things_shrink_at_the_edges_of_a_list(float distance, float scale)
    {
        var part = Open<ScrollbarEdgeScaling>($$"""
            rect: { size: 200 50 }
            ScrollView: { Content: Content }
            children: { Content: { rect: { size: 400 50 }, children: { Thing: { rect: { at: {{100 - distance}} 0 }, ScrollbarEdgeScaling: {} } } } }
            """);
        Assert.Equal(scale, part.Transform.LocalScale.X, 0.001);
    }

    [PlayTest]
    public void A_tween_goes_to_and_fro()
    {
        var part = Open<ScaleTween>("ScaleTween: { to: 2 2 2, Duration: 0.5 }\nTweenResetterOnEnable: { Tweener: ., forwardBackwards: true }");
        Play.Wait(1);
        Assert.Equal(2, part.value.X);
        Play.Wait(1.5f);
        Assert.Equal(1, part.value.X);
        Play.Wait(1.5f);
        Assert.Equal(2, part.value.X);
    }

    [PlayTest]
    public void Fonts_follow_the_language_and_return()
    {
        Content.Open("settings/LanguageFontSwapperSettings.yaml", """
            !LanguageFontSwapperSettings
            swappers:
              - Code: RU
                Swaps:
                  - { Source: fonts/plain, Target: fonts/other, fontResize: 3 }
                  - { Source: fonts/plain, Target: fonts/other, fontResize: 1.2, spacingResize: 2 }
            """, "fonts/plain.yaml", "!Font {}", "fonts/other.yaml", "!Font {}");
        var swapper = Open<LanguageFontSwapper>("LanguageFontSwapper: { possibleTargets: [ . ] }\nText: { Font: fonts/plain, FontSize: 24 }");
        var text = swapper.TargetTexts[0];
        for (var i = 0; i < 2; i++)
        {
            swapper.ChangedLanguage(LanguageCode.RU);
            Assert.Equal(("other", 28, 2f), (text.Font.ObjectName, text.FontSize, text.LineSpacing));
        }
        swapper.ChangedLanguage(LanguageCode.EN);
        Assert.Equal(("plain", 24, 1f), (text.Font.ObjectName, text.FontSize, text.LineSpacing));
    }

    [PlayTest]
    [InlineData(20, 30, "", 300, "0+20 20+30")]
    [InlineData(100, 100, "", 260, "0+105 105+105")]
    [InlineData(100, 100, "flexibleWidth: 1", 300, "0+100 100+200")]
    public void A_tiled_row_leaves_whole_tiles_free(float first, float second, string flexible, float width, string places)
    {
        var row = Open<TiledLayoutGroup>($$"""
            rect: { size: {{width}} 50 }
            TiledLayoutGroup: { TileSize: 50 }
            children:
              A: { rect: { size: 0 50 }, LayoutItem: { preferredWidth: {{first}} } }
              B: { rect: { size: 0 50 }, LayoutItem: { preferredWidth: {{second}}, {{flexible}} } }
            """);
        Layout.RebuildNow();
        var found = new List<string>();
        foreach (var child in row.Children)
            found.Add($"{child.OffsetMin.X:0}+{child.Size.X:0}");
        Assert.Equal(places, string.Join(' ', found));
    }
}
