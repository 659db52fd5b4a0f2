namespace Cloverfold.Tests;

public class BackgroundTests
{
    public class LowWindow : WindowBase;
    public class HighWindow : WindowBase;

    static void Start(string low = "{}", string high = "{}")
    {
        Content.Put("low.yaml", $"rect: {{ size: 200 200 }}\nLowWindow: {low}");
        Content.Put("high.yaml", $"rect: {{ size: 200 200 }}\nHighWindow: {high}");
        Content.Open("ui.yaml", """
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
                        WindowBackground: { clickArea: Canvas/Windows/Background, solidBackground: Canvas/Windows/Background/Solid }
                        children: { Solid: { Image: { Enabled: false, CatchesPointer: false }, ShowHidePanel: {} } }
            """);
        AssetStore.Load<SceneObject>("ui").Clone(null);
        Assert.Empty(Content.Problems);
        Play.Wait(0.3f);
    }

    [PlayTest]
    public void It_lies_behind_the_topmost_window_that_wants_it_and_fades()
    {
        Start(high: "{ settings: NoCloseallOnOpen }");
        var background = WindowBackground.Instance;
        var solid = background.SceneObject.GetBelow<ShowHidePanel>(true);
        WindowBase low = WindowBase.Open<LowWindow>(), high = WindowBase.Open<HighWindow>();
        Assert.Equal(high.Transform.SiblingIndex - 1, background.Transform.SiblingIndex);
        Play.Wait(0.1f);
        Assert.InRange(solid.Image.Color.A, 0.1f, 0.9f);
        high.Close();
        Assert.Equal(low.Transform.SiblingIndex - 1, background.Transform.SiblingIndex);
        Play.Wait(0.5f);
        Assert.Equal(1, solid.Image.Color.A);
        low.Close();
        Play.Wait(0.5f);
        Assert.True(solid.IsHidden);
        Assert.False(Play.Shows("Low"));
    }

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
}
