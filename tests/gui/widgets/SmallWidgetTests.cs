/*
 * Checks small interface parts one by one: buttons, tabs, icons, lists, tweens, fonts, layout
 * groups, texts, particles and images. Most tests call Open, which starts the services, builds an
 * object from a YAML text and returns the wanted component from its root or below. The tests with
 * game content use Written.Object instead. Callbacks write to the shared list told, and Told
 * returns its entries and empties it, so each check sees only what came since the last one.
 */
namespace Cloverfold.Tests;

public class SmallWidgetTests
{
    static readonly List<object> told = [];

    /// <summary>
    /// Reading empties the list, so a second call in a row returns an empty text. Entries may be of
    /// any type and are compared by their text.
    /// </summary>
    static string Told()
    {
        var all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    /// <summary>
    /// Files that the text refers to, such as row.yaml, are put in by the test with Content.Open
    /// before this call. The object is active when it is returned, so its components have already
    /// started.
    /// </summary>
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
        // The button is anchored to the top right corner, yet its own middle must be at zero:
        // scaling works around that point, and the button would slide away if it were elsewhere.
        Assert.Equal(Vector2.Zero, middle);
        button.OnPointerDown(null);
        Play.Wait(0.2f);
        Assert.Equal(0.9f, button.Transform.LocalScale.X, 0.001);
        button.OnPointerUp(null);
        Play.Wait(0.2f);
        // The tint must be gone too: the colour is compared exactly with the 804020 from the
        // layout.
        Assert.Equal((Vector3.One, (Color)new Color32(0x80, 0x40, 0x20)), (button.Transform.LocalScale, button.SceneObject.Get<Image>().Color));
        Assert.Equal("True False", Told());

        // A window may close under the finger.
        button.OnPointerDown(null);
        Play.Wait(0.2f);
        button.SceneObject.SetActive(false);
        button.SceneObject.SetActive(true);
        // No pointer-up was sent and no frame runs in between, so the scale has to be put back at
        // once by the switching off and on, not by a tween.
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }

    [PlayTest]
    public void A_tab_shows_whether_it_is_chosen_and_what_is_new()
    {
        var tab = Open<TabItem>("TabItem: {}");
        tab.Selected.OnChanged += () => told.Add(tab.Selected.Value);
        tab.Init(null, 12, true, 7, number => told.Add(number), "Fish");
        // The second Init gives no count, and the tab keeps the 12 of the first one. It is
        // selected already, so no further change is told.
        tab.Init(null, "Fish", true, 7, number => told.Add(number));
        Assert.Equal((TabItem.CountOfNewState.HaveNew, "12"), (tab.CountState.Value, tab.CountOfNew.Value));
        // Without a count Reset changes only the selection; with a count of 0 it also hides the
        // mark for new things.
        tab.Reset(false);
        Assert.Equal(TabItem.CountOfNewState.HaveNew, tab.CountState.Value);
        tab.Reset(true, 0);
        Assert.Equal(TabItem.CountOfNewState.Hidden, tab.CountState.Value);
        tab.Click.Value();
        // The 7 comes from Click, which hands the number given to Init to the callback.
        Assert.Equal("Selected Unselected Selected 7", Told());
        tab.SceneObject.SetActive(false);
        // A hidden tab drops its selection and its click action, so it needs a new Init before it
        // is used again.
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
        // The cast picks the overload for a whole labelled icon. An empty label hides its frame,
        // whereas a missing icon shows the frame with a question mark.
        icon.Init((ILabeledIcon)null);
        Assert.Equal((true, "?"), (icon.TextPanel.ActiveSelf, icon.Text.text));
    }

    [PlayTest]
    public void Entries_come_one_after_the_other()
    {
        Content.Open("row.yaml", "SmallWidgetTests.Named: {}");
        var list = Open<GUIListDelayed>("GUIListDelayed: { prefab: row }");
        // Each inner list holds the arguments for one call of Show. The third lacks the count, so
        // Show isn't called for it, but its entry is still made: hay1 is told next and the list
        // counts 4.
        list.InitPack<Named>([["egg", 2], ["nail", 5], ["egg"], ["hay", 1]], "Show");
        Assert.Equal("egg2", Told());
        // Only the first entry is there at once. The second has come after 0.3 seconds, the last
        // by 0.8.
        Play.Wait(0.3f);
        Assert.Equal("nail5", Told());
        Play.Wait(0.5f);
        Assert.Equal(("hay1", 4), (Told(), list.Count));
    }

    public class Named : GUIItem
    {
        /// <summary>
        /// Called through the text "Show" given to InitPack, so a new name or other parameters must
        /// be changed there as well.
        /// </summary>
        public void Show(string name, int count) => told.Add(name + count);
    }

    [PlayTest]
    public void Animated_entries_wait_for_those_before_them()
    {
        // The animation brings an entry from scale 0 to 1 in 0.1 seconds. GUIItemAnimDelay holds
        // back each entry behind the first.
        Content.Open("grow.yaml", "!AnimController\nGrow: { scale: 0 > 1@0.1 }", "row.yaml", "GUIItem: {}\nAnimator: { Controller: grow }\nGUIItemAnimDelay: {}");
        var list = Open<GUIList>("GUIList: { prefab: row }");
        for (var i = 0; i < 3; i++)
            list.GetItem(i).Init();
        string Seen() => string.Join(' ', System.Linq.Enumerable.Select(list, item => item.Transform.LocalScale.X));
        Play.Frames(1);
        Assert.Equal("0 0 0", Seen());
        Play.Wait(0.1f);
        Assert.EndsWith(" 0 0", Seen());
        // Together with the line above this says that the first entry has begun to grow while the
        // other two still wait at 0.
        Assert.NotEqual("0 0 0", Seen());
        Play.Wait(0.3f);
        Assert.Equal("1 1 1", Seen());
    }

    /// <summary>
    /// The view is 200 wide, so its right edge is 100 from the middle, and the thing is put at 100
    /// - distance. At 95, 5 from the edge, it has half its size; on the edge it has none, and 40
    /// inside it has all of it.
    /// </summary>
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
        // Looked at after 1, 2.5 and 4 seconds, when the tween rests at an end, so the values are
        // compared exactly.
        Assert.Equal(2, part.value.X);
        Play.Wait(1.5f);
        Assert.Equal(1, part.value.X);
        Play.Wait(1.5f);
        Assert.Equal(2, part.value.X);
    }

    [PlayTest]
    public void Fonts_follow_the_language_and_return()
    {
        // Two swaps name the same source font, and the last one counts: 24 * 1.2 = 28.8, cut to
        // 28, where the first would give 72. The line spacing is doubled from 1 to 2.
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
        // The change to the same language is made twice to show that sizes are reckoned from the
        // first font size. Reckoned from the last one, the second round would give 33 instead of
        // 28.
        for (var i = 0; i < 2; i++)
        {
            swapper.ChangedLanguage(LanguageCode.RU);
            Assert.Equal(("other", 28, 2f), (text.Font.ObjectName, text.FontSize, text.LineSpacing));
        }
        // There are no swaps for EN, so the text gets back the font, size and spacing it started
        // with.
        swapper.ChangedLanguage(LanguageCode.EN);
        Assert.Equal(("plain", 24, 1f), (text.Font.ObjectName, text.FontSize, text.LineSpacing));
    }

    /// <summary>
    /// Places are written as offset+width, and what is left over must be a multiple of the tile
    /// size 50. In the first row 300 - 50 = 250 is five tiles already. In the second 260 - 200 = 60
    /// is 10 too many, so each child grows by 5. In the third the flexible child takes the whole
    /// 100 that is left.
    /// </summary>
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
        // Lays the row out now, without a frame, so that the offsets read below are the final
        // ones.
        Layout.RebuildNow();
        var found = new List<string>();
        foreach (var child in row.Children)
            found.Add($"{child.OffsetMin.X:0}+{child.Size.X:0}");
        Assert.Equal(places, string.Join(' ', found));
    }

    [PlayTest]
    public void Marked_places_and_whole_tiles_shape_a_row()
    {
        // Three children share two marks, so C, which has no mark of its own, goes to the last
        // one. Marks itself is kept out of the row by IgnoreLayout; otherwise it would take the
        // first place.
        var row = Open<FixedLayoutGroup>("""
            rect: { size: 200 50 }
            FixedLayoutGroup: { Positions: [ Marks/First, Marks/Last ] }
            children:
              Marks: { LayoutItem: { IgnoreLayout: true }, children: { First: { rect: { at: 10 0 } }, Last: { rect: { at: 70 0 } } } }
              A: { rect: { size: 9 9 } }
              B: { rect: { size: 9 9 } }
              C: { rect: { size: 9 9 }, TiledLayoutElement: { parent: ., flexibleWidth: 1 } }
            """);
        Layout.RebuildNow();
        var marks = row.Transform.Find("Marks");
        foreach (var (name, mark) in new[] { ("A", 0), ("B", 1), ("C", 1) })
            Assert.Equal(marks.Child(mark).Position, row.Transform.Find(name).Position);
        Assert.Equal(180, row.SceneObject.GetBelow<TiledLayoutElement>().minWidth);
    }

    [PlayTest]
    public void Buttons_tell_when_they_are_pressed_and_let_go()
    {
        var part = Open<Canvas>("Canvas: {}\nchildren: { Hold: { HoldableButton: {} }, Long: { LongPressButton: {} } }").SceneObject;
        var (hold, slow) = (part.GetBelow<HoldableButton>(), part.GetBelow<LongPressButton>());
        hold.onPress.Add(() => told.Add("down"));
        hold.onRelease.Add(() => told.Add("up"));
        slow.OnPressed += () => told.Add(slow.IsPressed);
        // Each button is pressed, let go and pressed again, so both are still held when the part
        // is hidden below.
        foreach (var button in new Button[] { hold, slow })
        {
            button.OnPointerDown(new(default));
            button.OnPointerUp(new(default));
            button.OnPointerDown(new(default));
        }
        // The long-press button tells only of its two presses, and IsPressed is already true when
        // OnPressed is raised.
        Assert.Equal("down up down True True", Told());
        part.SetActive(false);
        // Hiding a held button counts as letting it go: onRelease runs and IsPressed is false
        // again.
        Assert.Equal(("up", false), (Told(), slow.IsPressed));
    }

    [PlayTest(WithGameContent = true)]
    public void Texts_fit_their_line_keep_to_the_sizes_of_their_font_and_repeat_others()
    {
        StartServices();
        var root = Written.Object("""
            FontSizeSettings: { Settings: [ { Font: fonts/bold, AllowedSizes: [ 18, 24, 30 ] } ] }
            FontPrecache: {}
            children:
              Line: { rect: { size: 100 30 }, AutoSizingText: { Font: fonts/bold, FontSize: 22 } }
              Copy: { rect: { size: 100 30 }, TextExtended: {}, TextSlave: { master: Line, slave: Copy, mask: "x{0}", useMultiplicator: true, multiplicator: 1.5 } }
            """);
        var (line, copy) = (root.GetBelow<AutoSizingText>(), root.Transform.Find("Copy").SceneObject.Get<Text>());
        line.text = "25 very long words in one line";
        // A long line is made narrower by the scale of its object, so the width at its font size
        // is multiplied by that scale. It should fill about 90 of the 100 units.
        Assert.InRange(line.Font.Width(line.text, line.FontSize, line.Style) * line.Transform.LocalScale.X, 89, 91);
        Play.Frames(2);
        // The copy takes the number 25 out of the words, multiplies it by 1.5 and rounds 37.5 to
        // 38 before it goes into the mask. A text without a number counts as 0, hence the x0
        // below.
        Assert.Equal("x38", copy.text);
        line.text = "no";
        Play.Frames(2);
        Assert.Equal((Vector3.One, "x0"), (line.Transform.LocalScale, copy.text));
        FontSizeSettings.Instance.Normalize(line);
        // 22 is not among the allowed sizes 18, 24 and 30 of the bold font, so it becomes 24.
        Assert.Equal(24, line.FontSize);
    }

    [PlayTest]
    public void An_effect_grows_with_its_rectangle_and_takes_a_colour()
    {
        var part = Open<ParticlesUIScaler>("""
            rect: { size: 100 50 }
            ParticlesUIScaler: { referenceSize: 100 50, scaleEmission: true, runtimeScale: 0.5 }
            ColoringParticle: { particles: [ Sparks ] }
            children: { Sparks: { Particles: { ShapeScale: 2 3 1, Rate: 4, Gravity: 1 } } }
            """);
        var sparks = part.SceneObject.GetBelow<Particles>();
        var area = (RectTransform)part.Transform;
        // The width goes to 300 and then to 200, and only the last may count. Against the
        // reference width of 100 that is a factor of 2: the shape goes from 2 to 4 across and the
        // rate from 4 to 8, while the height stays at 3.
        foreach (var width in new[] { 300, 200 })
        {
            area.SizeDelta = new(width, 50);
            Play.Frames(2);
        }
        Assert.Equal((new Vector3(4, 3, 1), 8, 0.5f), (sparks.ShapeScale, sparks.Rate, area.LocalScale.X));
        // In a near view the coloured effect is smaller.
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>().Size = 2.5f;
        // The camera must exist before this line, because setting the colour also sets the scale,
        // which is read without a frame in between.
        part.SceneObject.Get<ColoringParticle>().color = Color.Red;
        Assert.Equal((Color.Red with { A = 0.75f }, 0.6f), (sparks.StartColor.To, area.LocalScale.X));
    }

    [PlayTest(WithGameContent = true)]
    public void A_tight_image_draws_nothing_beside_its_sprites_outline()
    {
        // The object None has a TightImage without an Image, which must do no harm while the
        // frames run.
        var root = Written.Object("""
            Canvas: {}
            children: { Egg: { rect: { size: 100 80 }, Image: { Sprite: items/egg }, TightImage: { spriteHolder: Egg } }, None: { TightImage: {} } }
            """);
        Play.Frames(2);
        var mesh = root.GetBelow<Image>().Mesh;
        // A plain image has four corners, so more of them show that the mesh follows an outline.
        Assert.True(mesh.Count > 4);
        foreach (var corner in mesh.Vertices)
            Assert.True(MathF.Abs(corner.Position.X) <= 50.01f && MathF.Abs(corner.Position.Y) <= 40.01f);
    }
    [PlayTest(WithGameContent = true)]
    public void Entries_show_an_amount_or_a_recipe_and_buttons_open_their_panel()
    {
        Valley.Open();
        var root = Written.Object("""
            BDItemPrefab: {}
            BDItemCraftData: {}
            UIPanelSwitchButton: { btnOn: On, btnOff: Off, _panel: Panel/SmallWidgetTests.Panel }
            children:
              On: { Button: {} }
              Off: { Button: {} }
              Panel: { SmallWidgetTests.Panel: {} }
              Count: { Text: {}, BindNumber: { owner: BDItemPrefab, key: Item/Count } }
              Time: { Text: {}, BindNumber: { owner: BDItemCraftData, key: Time } }
            """);
        string Shown(string name) => root.Transform.Find(name).SceneObject.Get<Text>().text;
        // The texts are bound by owner and key, so setting DataContext is enough to fill them, and
        // no frame is needed before they are read.
        root.Get<BDItemPrefab>().DataContext = new Item(ItemDatabase.Get("egg").ID, 3);
        var recipe = Valley.Create("bakery").GetData<ComponentJobQueueData>().RecipeList[0];
        var entry = root.Get<BDItemCraftData>();
        entry.DataContext = recipe;
        Assert.Equal(("3", $"{recipe.Time}", recipe.Item.Data, recipe.Components.Count), (Shown("Count"), Shown("Time"), entry.GetItemData(), entry.Components.Value.Count));
        root.Transform.Find("On").SceneObject.Get<Button>().Clicks.Invoke();
        root.Transform.Find("Off").SceneObject.Get<Button>().Clicks.Invoke();
        Assert.Equal("shown hidden", Told());
    }

    /// <summary>
    /// Named in the layout as SmallWidgetTests.Panel, so the class must stay nested and public
    /// under this name. Each call is written down before its event is raised.
    /// </summary>
    public class Panel : SceneComponent, IUIComponentPanel
    {
        public event Action OnShow, OnHide;

        public void ShowPanel()
        {
            told.Add("shown");
            OnShow?.Invoke();
        }

        public void HidePanel()
        {
            told.Add("hidden");
            OnHide?.Invoke();
        }
    }
}
