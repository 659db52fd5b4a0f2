/*
 * Builds a small interface with two windows and checks the background behind them: its place among
 * its siblings, its fading and what a tap on it closes. Start writes the content, with settings
 * for either window and the kind of background, and has to run before a window is opened. Windows
 * measure 200 × 200, so a tap at 20, 20 lands beside them. One test gives windows separate
 * backgrounds instead of the shared one.
 */
namespace Cloverfold.Tests;

public class BackgroundTests
{
    /// <summary>
    /// The two types are empty; they differ so that Open can tell the windows apart.
    /// </summary>
    public class LowWindow : WindowBase;
    public class HighWindow : WindowBase;

    const string Shared = "WindowBackground: { clickArea: Canvas/Windows/Background, solidBackground: Canvas/Windows/Background/Solid }";

    static void Start(string low = "{}", string high = "{}", string background = Shared)
    {
        // The shelf in ui.yaml names low and high, so both are put in place before that text is
        // opened.
        Content.Put("low.yaml", $"rect: {{ size: 200 200 }}\nLowWindow: {low}");
        Content.Put("high.yaml", $"rect: {{ size: 200 200 }}\nHighWindow: {high}");
        // With two dollar signs a value needs double braces, and the single braces of the YAML
        // stay as they are.
        Content.Open("ui.yaml", $$"""
            GUIManager: {}
            PointerHub: {}
            children:
              Canvas:
                Canvas: {}
                CanvasPicker: {}
                children:
                  Windows:
                    WindowShelf: { Windows: [ low, high ] }
                    children:
                      Background:
                        Image: { Enabled: false }
                        {{background}}
                        children: { Solid: { Image: { Enabled: false, CatchesPointer: false }, ShowHidePanel: {} } }
            """);
        AssetStore.Load<SceneObject>("ui").Clone(null);
        Assert.Empty(Content.Problems);
        Play.Wait(0.3f);
    }

    [PlayTest]
    public void It_lies_behind_the_topmost_window_that_wants_it_and_fades()
    {
        // Without this setting, opening the high window would close the low one, and there would
        // be nothing to go back to.
        Start(high: "{ settings: NoCloseallOnOpen }");
        var background = WindowBackground.Instance;
        var solid = background.SceneObject.GetBelow<ShowHidePanel>(true);
        WindowBase low = WindowBase.Open<LowWindow>(), high = WindowBase.Open<HighWindow>();
        // One place before the window among its siblings means directly behind it, and thus in
        // front of the low window.
        Assert.Equal(high.Transform.SiblingIndex - 1, background.Transform.SiblingIndex);
        Play.Wait(0.1f);
        // After 0.1 seconds the fade must be under way but not finished; the range leaves room for
        // the exact frame.
        Assert.InRange(solid.Image.Color.A, 0.1f, 0.9f);
        high.Close();
        // The background moves behind the low window at once, without waiting for a fade.
        Assert.Equal(low.Transform.SiblingIndex - 1, background.Transform.SiblingIndex);
        Play.Wait(0.5f);
        Assert.Equal(1, solid.Image.Color.A);
        low.Close();
        Play.Wait(0.5f);
        Assert.True(solid.IsHidden);
        Assert.False(Play.Shows("Low"));
    }

    /// <summary>
    /// The third argument lists the windows left open. ManualCloseOnly protects the high window,
    /// and AllowBackgroundClose lifts that protection for taps beside it. A Secondary window stays
    /// while the low one below it closes. In the fourth case the tap closes neither.
    /// </summary>
    [PlayTest]
    [InlineData("{}", "{ settings: NoCloseallOnOpen }", "LowWindow")]
    [InlineData("{}", "{ settings: \"NoCloseallOnOpen, ManualCloseOnly\" }", "HighWindow")]
    [InlineData("{}", "{ settings: \"NoCloseallOnOpen, ManualCloseOnly, AllowBackgroundClose\" }", "LowWindow")]
    [InlineData("{ settings: ManualCloseOnly }", "{ settings: Popup }", "LowWindow HighWindow")]
    [InlineData("{}", "{ settings: \"NoCloseallOnOpen, Secondary\" }", "HighWindow")]
    public void A_tap_beside_closes_what_may_be_closed(string low, string high, string left)
    {
        Start(low, high);
        WindowBase.Open<LowWindow>();
        WindowBase.Open<HighWindow>();
        Play.Tap(new Vector2(20, 20));
        Assert.Equal(left, string.Join(' ', WindowBase.Opened.ConvertAll(window => window.GetType().Name)));
    }

    [PlayTest]
    public void With_a_guard_a_tap_beside_a_window_that_has_just_opened_closes_nothing_and_one_right_after_the_window_has_closed_counts()
    {
        Start();
        _ = new SceneObject("Guard", typeof(PressGuard));
        WindowBase.Open<LowWindow>();
        // Comes right after opening, when the player may have meant to tap something else, so the
        // guard ignores it. The same tap counts a second later.
        Play.Tap(new Vector2(20, 20));
        Assert.Single(WindowBase.Opened);
        Play.Wait(1);
        Play.Tap(new Vector2(20, 20));
        Assert.Empty(WindowBase.Opened);
        Play.Tap(new Vector2(1200, 700));
        // The tap follows the closing without a wait and must still not be treated as late.
        Assert.False(PressGuard.IsLate);
    }

    [PlayTest]
    public void Each_window_can_have_a_background_of_its_own()
    {
        // The click area is the transparent image of the element itself. Solid does not catch the
        // pointer, so a tap on it reaches that area.
        Content.Put("back.yaml", """
            rect: { fill: 0 }
            Image: { Color: 00000000 }
            WindowBackgroundLayeredElement: { clickArea: ., solidBackground: Solid }
            children: { Solid: { rect: { fill: 0 }, Image: { CatchesPointer: false }, ShowHidePanel: {} } }
            """);
        // The line break in the argument adds a second component to the high window, beside its
        // settings.
        Start(high: "{ settings: NoCloseallOnOpen }\nWindowModeSwitcher: { modes: { LowWindow: {}, HighWindow: {} } }",
            background: "WindowBackgroundLayered: { prefab: back }");
        var isOpen = new ConditionWindowOpened { Type = new(typeof(LowWindow)) };
        isOpen.Init();
        WindowBase low = WindowBase.Open<LowWindow>(), high = WindowBase.Open<HighWindow>();
        // Modes count from 0, so 1 is the entry for HighWindow.
        Assert.Equal((true, 1), (isOpen.IsTrue, high.SceneObject.Get<WindowModeSwitcher>().Mode));
        foreach (var window in new[] { low, high })
            Assert.Equal(window.Transform.SiblingIndex - 1, WindowBackgroundLayeredElement.GetElement(window).Transform.SiblingIndex);
        Play.Wait(0.5f);
        Play.Tap(new Vector2(20, 20));
        // The first tap reaches the background of the topmost window and closes that one alone;
        // the low window needs a tap of its own.
        Assert.Equal([low], WindowBase.Opened);
        Play.Tap(new Vector2(20, 20));
        Play.Wait(0.5f);
        Assert.False(isOpen.IsTrue);
        Assert.Empty(SceneObject.All<WindowBackgroundLayeredElement>());
        WindowBase.Open<LowWindow>();
        // Opening the low window again makes no third background: the two from before are still
        // there and are used again.
        Assert.Equal((2, 1), (SceneObject.All<WindowBackgroundLayeredElement>(true).Count, high.SceneObject.Get<WindowModeSwitcher>().Mode));
        isOpen.DeInit();
    }
}
