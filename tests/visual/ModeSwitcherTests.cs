/*
 * Checks how a mode switcher changes the objects below it, and that a mode leaves nothing behind
 * when the next one comes. Load writes the Cell text and its pictures as content, loads the
 * template and returns a clone, and Look puts all that the modes can change into one string. The
 * tests set modes by name or by index, where the index follows the order in the text, and compare
 * these strings. Later tests use templates that build on others, faulty text, calls to components
 * and modes chosen by platform.
 */
namespace Cloverfold.Tests;

public class ModeSwitcherTests
{
    /// <summary>
    /// The modes get the indexes 0 for open, 1 for locked and 2 for sold. Each leaves out some of
    /// what another sets, which is what makes leftovers visible.
    /// </summary>
    const string Cell = """
        ModeSwitcher:
          modes:
            open:   { show: [ Price, Shine ] }
            locked: { show: [ Lock ], sprite: { Icon: grey }, color: { Icon: 808080, Back: FF0000 }, text: { Title: closed }, enable: [ Icon/ScaleTween ], trigger: { .: close } }
            sold:   { show: [ Shine ], color: { Icon: 00FF00 }, canvas: [ Stamp ] }
        Animator: {}
        children:
          Back: { Image: {} }
          Icon: { Image: { Sprite: apple }, ScaleTween: { PlayWhenEnabled: true } }
          Title: { Text: {}, UILocale: { tag: name } }
          Price: { active: false }
          Shine: {}
          Lock: {}
          Stamp: { Canvas: {} }
        """;

    /// <summary>
    /// Other texts can be given instead of Cell, but they are still stored as cell.yaml. The check
    /// of Content.Told makes a mistake in the text fail here and not in a later comparison.
    /// </summary>
    static ModeSwitcher Load(string text = Cell)
    {
        foreach (var picture in new[] { "apple.svg", "grey.svg" })
            Content.Put(picture, "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'><rect width='8' height='8' fill='#f00'/></svg>");
        Content.Open("cell.yaml", text);
        var template = AssetStore.Load<SceneObject>("cell");
        Assert.Equal("", Content.Told);
        return template.Clone(new SceneObject("Page", typeof(Canvas)).Transform).Get<ModeSwitcher>();
    }

    /// <summary>All that the modes of the cell may change.</summary>
    static string Look(ModeSwitcher cell)
    {
        SceneObject At(string path) => cell.Transform.Find(path).SceneObject;
        var icon = At("Icon").Get<Image>();
        var shown = "";
        // The order of this list fixes the order in the string, so the expected texts must name
        // Price before Shine before Lock.
        foreach (var name in new[] { "Price", "Shine", "Lock" })
            shown += At(name).ActiveSelf ? name + " " : "";
        return $"{shown}{icon.Sprite.ObjectName} {icon.Color} {At("Back").Get<Image>().Color} {At("Title").Get<UILocale>().LocaleTag}"
            + $" {At("Icon").Get<ScaleTween>().Enabled} {At("Stamp").Get<Canvas>().Enabled}";
    }

    [PlayTest]
    public void Nothing_of_an_old_look_is_left()
    {
        var cell = Load();
        string white = Color.White.ToString(), open = $"Price Shine apple {white} {white} name False False";
        Assert.Equal(open, Look(cell));

        Assert.True(cell.SetMode("locked"));
        Assert.Equal($"Lock grey {(Color)new Color32(128, 128, 128, 255)} {Color.Red} closed True False", Look(cell));
        Assert.True(cell.SetMode("sold"));
        // Sold names no sprite, no Back colour and no title, so these must return to what the cell
        // had at first, not keep the values of locked.
        Assert.Equal($"Shine apple {Color.Green} {white} name False True", Look(cell));
        cell.Mode = 0;
        Assert.Equal(open, Look(cell));
        // An unknown name is refused and the current mode stays.
        Assert.False(cell.SetMode("lost"));
        Assert.Equal(0, cell.Mode);
    }

    [PlayTest]
    public void The_same_mode_again_applies_only_what_always_updates()
    {
        var cell = Load();
        var heard = new List<int>();
        cell.OnSetMode += heard.Add;
        var price = cell.Transform.Find("Price").SceneObject;
        var title = cell.Transform.Find("Title").SceneObject.Get<UILocale>();
        // Changes two things behind the switcher's back, to see which of them the same mode sets
        // right again. The text is, the visibility is not.
        price.SetActive(false);
        title.LocaleTag = "other";

        cell.Mode = 0;
        Assert.False(price.ActiveSelf);
        Assert.Equal("name", title.LocaleTag);
        // Makes the switcher forget its mode, so that setting 0 again applies everything. This
        // raises no event itself: the list below has one entry for each of the three times Mode is
        // set.
        cell.ResetMode();
        cell.Mode = 0;
        Assert.True(price.ActiveSelf);
        // There are only three modes, yet the number is accepted and told to the listeners.
        cell.Mode = 7;
        Assert.Equal([0, 0, 7], heard);
    }

    [PlayTest]
    public void A_template_changes_single_modes_of_the_one_it_uses()
    {
        Content.Put("shop-cell.yaml", """
            use: cell
            ModeSwitcher: { mode: 1, modes: { locked: { color: { Icon: 0000FF } }, new: { show: [ Badge ] } } }
            children: { Badge: {} }
            """);
        // Called for the files it writes and opens; the clone it returns is not needed. The shop
        // cell has to be put before that.
        Load();
        var cell = AssetStore.Load<SceneObject>("shop-cell").Clone(null).Get<ModeSwitcher>();
        Assert.Equal("", Content.Told);

        // Only the colour of the icon is replaced. The grey sprite, the lock and the red back
        // still come from the locked mode of the cell below.
        Assert.StartsWith($"Lock grey {Color.Blue} {Color.Red}", Look(cell));
        // The locked mode does not mention the badge. It is hidden because another mode, new,
        // shows it.
        Assert.False(cell.Transform.Find("Badge").SceneObject.ActiveSelf);
        Assert.True(cell.SetMode("new"));
        // The added mode comes after the three inherited ones.
        Assert.Equal(3, cell.Mode);
        Assert.True(cell.Transform.Find("Badge").SceneObject.ActiveSelf);
    }

    [PlayTest]
    public void A_mistake_is_told_with_its_place()
    {
        Content.Open("cell.yaml", "ModeSwitcher:\n  modes: { on: { sprite: { Lamp: ~ } } }\nchildren: { Lamp: {} }\n");
        Assert.NotNull(AssetStore.Load<SceneObject>("cell"));
        // The mistake is in the second line of the text, and the template must load in spite of
        // it.
        Assert.Contains("cell.yaml:2", Content.Told);
        Assert.Contains("'Lamp'", Content.Told);
    }

    public sealed class Bell : SceneComponent
    {
        /// <summary>
        /// Static, so a call on the template would be counted just like one on the copy. The count
        /// is never set back here, and the test needs it to start at 0.
        /// </summary>
        public static int Rings { get; private set; }

        public void Ring() => Rings++;
    }

    [PlayTest]
    public void Calls_of_the_default_state_are_made_by_copies_and_not_by_the_template()
    {
        var cell = Load("""
            Bell: {}
            ModeSwitcher:
              DefaultState: { Data: [ !ModeSwitcherEvent { OnMode: [ Bell.Ring ] } ] }
              modes: { shut: {}, open: { show: [ Shine ] } }
            children: { Shine: {} }
            """);
        // Neither loading the template nor cloning it may ring. The first change of mode then
        // rings once.
        Assert.Equal(0, Bell.Rings);
        cell.Mode = 1;
        Assert.Equal(1, Bell.Rings);
    }

    [PlayTest(WithGameContent = true)]
    public void Modes_can_follow_the_platform_and_set_texts_and_materials()
    {
        var sign = Written.Object("""
            PlatformModeSwitcher:
              PlatformSet: [ { group: WEBGL }, { group: ANDROID }, { group: ANDROID, platform: ANDROID } ]
              ModeObjects:
                - { ModeName: Default }
                - { ModeName: ANDROID/Any }
                - { ModeName: ANDROID/ANDROID, Data: [ !SwitchLocale { Text: Label, Tag: barn_full }, !SwitchMaterials { Parent: Picture, Material: additive } ] }
            children: { Label: { Text: {} }, Picture: { SpritePainter: {}, children: { Icon: { Image: {} } } } }
            """);
        // The index of ANDROID/ANDROID, the entry that names both group and platform, and not of
        // the wider ANDROID/Any.
        Assert.Equal(2, sign.Get<PlatformModeSwitcher>().Mode);
        Assert.Equal("There is too little room in the barn", sign.GetBelow<Text>().text);
        // The material reaches the painter on Picture itself and also the image below it.
        Assert.Equal(("additive", "additive"), (sign.GetBelow<SpritePainter>().SharedMaterial.ObjectName, sign.GetBelow<Image>().Material.ObjectName));
    }
}
