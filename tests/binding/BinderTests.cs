/*
 * Runs binders inside small object trees written as YAML and checks what they put on screen. A
 * binder names an owner component and a key, which is a property of that component, and carries
 * its value into a text, image, button or mode. Open turns the text into an active object, the
 * test changes view model values, and the results are read back from the tree, often without
 * waiting for a frame. Messages end up in log or in Content.Told.
 */
namespace Cloverfold.Tests;

public class BinderTests
{
    /// <summary>
    /// The keys in the YAML texts are the names of these properties. Buy and Picture start without
    /// content, which tests rely on for the disabled button.
    /// </summary>
    public class StallView : SceneComponent, IViewModel
    {
        public BDNumber Count { get; } = new(1500000);
        public BDString Name { get; } = new("Shelf");
        public BDBool HasNews { get; } = new();
        public BDAction Buy { get; } = new();
        public BDSprite Picture { get; } = new();
        public BDEnum<Days> State { get; } = new();
        public BDObject<string> Offer { get; } = new("bread");
    }

    /// <summary>
    /// Receives an element through DataContext and hands it to Label, where a binder below can pick
    /// it up.
    /// </summary>
    public class OfferView : SceneComponent, IBindableViewModel<string>
    {
        public BDString Label { get; } = new();

        public string DataContext
        {
            get => Label.Value;
            set => Label.Value = value;
        }
    }

    /// <summary>
    /// The members are single bits, so values can be combined: Free with Late is 6, the number used
    /// in the ByFlags table.
    /// </summary>
    [Flags]
    public enum Days
    {
        Work = 1,
        Free = 2,
        Late = 4,
    }

    readonly List<string> log = [];

    /// <summary>
    /// Collects engine messages from the start, because some are written while the tree is being
    /// opened.
    /// </summary>
    public BinderTests() => EngineLog.Written += (text, _, _) => log.Add(text);

    /// <summary>
    /// The path names the YAML file and so appears in reported positions such as shelf.yaml:10:39.
    /// The clone is active, so its binders have already drawn when this returns.
    /// </summary>
    static SceneObject Open(string text, string path = "shelf")
    {
        Content.Open(path + ".yaml", text);
        return AssetStore.Load<SceneObject>(path).Clone(null, active: true);
    }

    static string TextOf(SceneObject root, string path) => root.Transform.Find(path).SceneObject.Get<Text>().text;

    [PlayTest]
    public void An_animation_event_runs_the_action_bound_to_its_name_while_the_binder_is_enabled()
    {
        var root = Open("""
            StallView: {}
            AnimatorEventReciever: {}
            BindAnimatorEventReceiver: { Events: [ { Key: ring, Event: { owner: StallView, key: Buy } } ] }
            """);
        var receiver = root.Get<AnimatorEventReciever>();
        // Buy holds no action yet, and the event passes without effect.
        receiver.MakeEvent("ring");
        var calls = 0;
        root.Get<StallView>().Buy.Value = () => calls++;

        receiver.MakeEvent("ring");
        receiver.MakeEvent("knock");
        root.Get<BindAnimatorEventReceiver>().Enabled = false;
        receiver.MakeEvent("ring");

        // One call remains: "knock" has no entry in Events, and the last "ring" comes while the
        // binder is disabled.
        Assert.Equal(1, calls);
    }

    [PlayTest]
    public void What_a_view_model_offers_is_shown_and_followed()
    {
        var root = Open("""
            rect: { size: 100 100 }
            StallView: {}
            BindActiveStatus: { target: Badge, owner: StallView, key: HasNews }
            children:
              Badge: {}
              Count: { Text: {}, BindNumber: { owner: StallView, key: Count, pattern: "x{0}" } }
              Name: { Text: {}, BindText: { owner: StallView, key: Name, isLocaleTag: Disabled } }
              Key: { Text: {}, BindText: { owner: StallView, key: Name } }
              Buy: { Button: {}, BindButton: { owner: StallView, key: Buy } }
              Offer:
                OfferView: {}
                BindViewModel: { owner: StallView, key: Offer }
                children:
                  Label: { Text: {}, BindText: { owner: Offer/OfferView, key: Label, isLocaleTag: Disabled } }
            """);
        Assert.Equal("", Content.Told);
        var shelf = root.Get<StallView>();
        // The number is shortened to 1.5M before it goes into the pattern. Count and Name are
        // plain text, while Key, without isLocaleTag: Disabled, treats "Shelf" as a locale tag and
        // shows it in lower case between marks.
        Assert.Equal(("x1.5M", "Shelf", "#!#shelf#!#", "bread"), (TextOf(root, "Count"), TextOf(root, "Name"), TextOf(root, "Key"), TextOf(root, "Offer/Label")));
        var badge = root.Transform.Find("Badge").SceneObject;
        // HasNews is false, so the badge is off. Its binder sits on the root, since on the badge
        // it would switch itself off with its target.
        Assert.False(badge.ActiveSelf);
        var button = root.Transform.Find("Buy").SceneObject.Get<Button>();
        // A button whose action is null cannot be pressed; assigning Buy makes it interactable.
        Assert.False(button.Interactable);

        shelf.Count.Value = 7;
        shelf.HasNews.Value = true;
        shelf.Offer.Value = "milk";
        // The action writes to the view model, so the click comes back to the screen through the
        // Name binder.
        shelf.Buy.Value = () => shelf.Name.Value = "sold";
        button.Clicks.Invoke();
        Assert.Equal(("x7", "sold", "milk", true, true), (TextOf(root, "Count"), TextOf(root, "Name"), TextOf(root, "Offer/Label"), badge.ActiveSelf, button.Interactable));

        root.SetActive(false);
        shelf.Count.Value = 8;
        // An inactive object lets its values go: nothing is bound, and the 8 is not drawn.
        // Activating it binds again and reads the current value.
        Assert.Equal((false, false, "x7"), (shelf.Count.IsBound, shelf.Buy.IsBound, TextOf(root, "Count")));
        root.SetActive(true);
        Assert.Equal("x8", TextOf(root, "Count"));
    }

    [PlayTest]
    public void Wrong_keys_leave_the_design_and_are_reported_with_their_line()
    {
        var root = Open("""
            StallView: {}
            rect: { size: 100 100 }
            children:
              A: { Text: { text: designed }, BindText: { owner: StallView, key: Nmae } }
              B: { Image: {}, BindImage: { owner: StallView, key: Count } }
              C: { Text: {}, BindText: { key: Name } }
              D: { BindImage: { owner: StallView, key: Picture } }
              E: { BindActiveStatus: { target: E, owner: StallView, key: HasNews } }
              F: { Text: {}, BindText: { owner: StallView, key: Count, converter: !BindingNumberToString {} } }
              G: { Text: {}, BindNumber: { owner: OfferView, key: Name } }
            """);
        Assert.Equal("designed", TextOf(root, "A"));
        // A binder that finds no value draws nothing, so the designed text survives, and the
        // failure is logged under the binder and object names.
        Assert.Contains("[BindText: A] got missing bindings.", log);

        // Loading itself complains about an owner that cannot be resolved. Wrong keys, types and
        // targets come up later, in ContentChecks.
        Assert.Equal("shelf.yaml:10:39: BindLabel.owner: 'shelf' has no OfferView (the view model that has the value)", Content.Told);

        AssetStore.Open(Content.Folder);
        Assert.Equal("""
            shelf.yaml:10:39: BindLabel.owner: 'shelf' has no OfferView (the view model that has the value)
            shelf.yaml:4:69: StallView has no bindable value 'Nmae'; did you mean Name?
            shelf.yaml:5:55: 'Count' holds no Sprite: choose another one or a converter
            shelf.yaml:6:35: the owner is missing: name the component whose value is shown
            shelf.yaml:7:19: BindImage has nothing to draw into: name its target
            shelf.yaml:8:36: BindActiveStatus would switch itself off for good: put it on an object above its target
            shelf.yaml:10:55: the owner is missing: name the component whose value is shown
            """, string.Join('\n', ContentChecks.Run()));
    }

    [PlayTest]
    public void A_failing_draw_does_not_disturb_the_game()
    {
        // The pattern asks for a second argument, but one is supplied, so formatting throws.
        var root = Open("StallView: {}\nText: {}\nBindNumber: { owner: StallView, key: Count, pattern: '{1}' }\nrect: { size: 9 9 }");
        root.Get<StallView>().Count.Value = 3;
        // One exception comes from the first draw on opening and one from writing 3. Both are
        // logged, and the test runs on.
        Assert.Equal(2, log.FindAll(line => line.Contains("FormatException")).Count);
    }

    [PlayTest]
    public void Values_choose_modes()
    {
        // ByNumber takes the number as the mode, ByName looks for a mode of that name, and the
        // others go through a table. A value that fits nothing leaves the mode as it was.
        var root = Open("""
            StallView: {}
            ModeSwitcher: { ModeObjects: [ { ModeName: first }, { ModeName: second }, { ModeName: third } ] }
            children:
              ByNumber: { ModeSwitcher: { ModeObjects: [ {}, {}, {} ] }, BindModeSwitcher: { owner: StallView, key: Count } }
              ByName: { ModeSwitcher: { ModeObjects: [ {}, { ModeName: late }, {} ] }, BindModeSwitcher: { owner: StallView, key: Name } }
              ByTable:
                ModeSwitcher: { ModeObjects: [ {}, {}, {} ] }
                BindModeSwitcher: { owner: StallView, key: Count, ManualBindings: [ { From: 5, To: 0 }, { From: 7, To: 1 }, { From: 7, To: 2 } ] }
              BySet:
                ModeSwitcher: { ModeObjects: [ {}, {}, {} ] }
                BindModeSwitcher: { owner: StallView, key: Count, isFlags: true, ManualBindings: [ { From: 8, To: 1 }, { From: 0, To: 2 } ] }
              ByFlags:
                ModeSwitcher: { ModeObjects: [ {}, {}, {} ] }
                BindModeSwitcher: { owner: StallView, key: State, ManualBindings: [ { From: 6, To: 2 }, { From: 2, To: 1 } ] }
            """);
        Assert.Equal("", Content.Told);
        var shelf = root.Get<StallView>();
        // Count 7 has two entries in ByTable, and the first wins. In ByNumber 7, 3 and -1 lie
        // outside 0 to 2, so mode 2 stays. With isFlags the number is the place of a bit: 3 stands
        // for 8 and gives 1, while -1 matches the empty set 0 and gives 2. An enum of flags must
        // contain the whole From: Free (2) misses 6 and gives 1, Free with Late gives 2, and Free
        // with Work (3) gives 1 again.
        foreach (var (count, name, state, modes) in new (double, string, Days, string)[]
            { (2, "late", Days.Free, "2 1 0 0 1"), (7, "none", Days.Free | Days.Late, "2 1 1 0 2"), (3, "gone", Days.Work, "2 1 1 1 2"), (-1, "late", Days.Free | Days.Work, "2 1 1 2 1") })
        {
            shelf.Count.Value = count;
            shelf.Name.Value = name;
            shelf.State.Value = state;
            var shown = new List<int>();
            foreach (var part in new[] { "ByNumber", "ByName", "ByTable", "BySet", "ByFlags" })
                shown.Add(root.Transform.Find(part).SceneObject.Get<ModeSwitcher>().Mode);
            Assert.Equal(modes, string.Join(' ', shown));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Pictures_colours_and_list_entries_follow_their_values()
    {
        var root = Written.Object("""
            rect: { size: 100 100 }
            PaintView: {}
            LabeledIconView: {}
            children:
              Name: { Text: {}, TextOutline: {}, BindColor: { owner: PaintView, key: Tint } }
              Texture: { TextureImage: {}, BindRawImage: { owner: PaintView, key: Texture } }
              World: { SpritePainter: {}, BindSpriteRenderer: { owner: PaintView, key: Picture, converter: !BindingDefaultSprite { sprite: items/wheat } } }
              Label: { Text: {}, BindText: { owner: LabeledIconView, key: Label, isLocaleTag: Disabled } }
              Icon: { Image: {}, BindImage: { owner: LabeledIconView, key: Icon } }
            """);
        var (view, entry) = (root.Get<PaintView>(), root.Get<LabeledIconView>());
        var (image, painter, icon) = (root.GetBelow<TextureImage>(), root.GetBelow<SpritePainter>(), root.Transform.Find("Icon").SceneObject.Get<Image>());
        // Without a texture the image is switched off, whereas the painter falls back on the
        // default sprite of its converter.
        Assert.Equal((false, "wheat"), (image.Enabled, painter.Sprite.ObjectName));

        var egg = ItemDatabase.Get("egg");
        view.Tint.Value = GUIItem.GoodColor;
        view.Texture.Value = egg.Icon.Texture;
        view.Picture.Value = egg.Icon;
        entry.DataContext = egg;
        // One colour value drives two components: the text takes it directly, the outline takes
        // the shade worked out by OutlineFor.
        Assert.Equal((GUIItem.GoodColor, GUIItem.OutlineFor(GUIItem.GoodColor)), (root.GetBelow<Text>().Color, root.GetBelow<TextOutline>().Color));
        Assert.Equal((true, egg.Icon.Texture, egg.Icon), (image.Enabled, image.Texture, painter.Sprite));
        Assert.Equal((egg.Label, egg.Icon), (TextOf(root, "Label"), icon.Sprite));

        ((IBindableViewModel<Sprite>)entry).DataContext = ItemDatabase.Get("milk").Icon;
        // The view also accepts a bare sprite, which replaces the icon and leaves the label of the
        // egg.
        Assert.Equal((egg.Label, "milk"), (TextOf(root, "Label"), icon.Sprite.ObjectName));
    }

    public class PaintView : SceneComponent, IViewModel
    {
        public BDColor Tint { get; } = new();
        public BDTexture2D Texture { get; } = new();
        public BDSprite Picture { get; } = new();
    }

    [PlayTest]
    public void Conditions_become_a_number()
    {
        StartServices();
        StartPlayer();
        var root = Written.Object("""
            ConditionsViewModel: { Indexes: [ { Condition: !ConditionLevel { Level: 3 }, Value: 7 }, { Condition: !ConditionLevel { Level: 2 }, Value: 5 } ] }
            ConditionalSwitcher: { conditions: [ !ConditionLevel { Level: 2 }, !ConditionLevel { Level: 3 } ] }
            """);
        Play.Frames(1);
        var seen = new List<(double, double)>();
        // The values are read right after the level is set, with no frame between. Level 1 meets
        // nothing and gives -1 and mode 0, level 2 gives 5 and 1, and level 3 gives 7 and 2: the
        // first number is the written Value, the second the place of the condition counted from 1.
        for (var level = 1; level <= 3; level++)
        {
            Player.Current.level = level;
            seen.Add((root.Get<ConditionsViewModel>().Index.Value, root.Get<ConditionalSwitcher>().Mode.Value));
        }
        Assert.Equal([(-1, 0), (5, 1), (7, 2)], seen);
    }

    [PlayTest]
    public void A_text_is_typed_with_whole_tags_until_a_tap()
    {
        var root = Open("""
            rect: { size: 100 100 }
            StallView: {}
            Text: { Color: 102030 }
            BindTextAnimated: { owner: StallView, key: Name, tickDelay: 0.1 }
            """);
        var (shelf, text, typing) = (root.Get<StallView>(), root.Get<Text>(), root.Get<BindTextAnimated>());
        var seen = new List<string>();
        shelf.Name.Value = "a<b>bc</b>";
        // Several frames pass for each letter, so a text is recorded only when it differs from the
        // last one.
        while (!typing.AnimationFinished.Value)
        {
            Play.Frames(1);
            if (seen.Count == 0 || seen[^1] != text.text)
                seen.Add(text.text);
        }
        // The text colour 102030 with half, no or full opacity. The whole text is present at each
        // step, with the current letter dim and the rest invisible.
        const string dim = "<color=#10203080>", hidden = "<color=#10203000>", end = "</color>";
        // The bold tags are closed and opened again around each piece, so a step never shows half
        // a tag or unbalanced ones.
        Assert.Equal(
        [
            $"{dim}a{end}{hidden}<b>bc</b>{end}", $"a{dim}<b>b</b>{end}{hidden}<b>c</b>{end}", $"a<b>b</b>{dim}<b>c</b>{end}", "a<b>bc</b>",
        ], seen);

        shelf.Name.Value = "a <b>long</i> text that nobody waits for";
        Play.Frames(2);
        // At 0.1 seconds a letter this text needs over three seconds. After two frames and a wait
        // of 0.2 it can be complete only because the tap ended the typing.
        typing.OnPointerClick(null);
        Play.Wait(0.2f);
        Assert.Equal((shelf.Name.Value, true), (text.text, typing.AnimationFinished.Value));
    }
}
