namespace Cloverfold.Tests;

public class OrientationTests
{
    [PlayTest]
    public void Turning_the_screen_rearranges_a_layout_but_resizing_it_does_not()
    {
        Content.Open("ui.yaml", """
            GUIManager: {}
            OrientationModifier:
              landscapeSettings: [ { Object: Bar, actionType: Move, moveTo: 10 0 } ]
              portraitSettings: [ { Object: Bar }, { Object: Bar, actionType: Move, moveTo: 0 20 }, { Object: Bar, actionType: Rotation, zRotationAngle: 90 } ]
            children:
              Bar: { rect: { size: 10 10 } }
            """);
        AssetStore.Load<SceneObject>("ui").Clone(null);
        var bar = (RectTransform)Play.Find("Bar").Transform;
        Assert.Equal(new(10, 0), bar.AnchoredPosition);
        bar.AnchoredPosition = new(33, 0);
        Resize(1000, 700);
        Assert.Equal(new(33, 0), bar.AnchoredPosition);
        Resize(700, 1000);
        Assert.Equal((new(0, 20), 90), (bar.AnchoredPosition, MathF.Round(bar.LocalEuler.Z)));

        static void Resize(int width, int height)
        {
            var window = (HeadlessWindow)App.Window;
            (window.Width, window.Height) = (width, height);
            Play.Frames(1);
        }
    }
}
