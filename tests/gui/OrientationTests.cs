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
    }

    [PlayTest]
    public void The_camera_has_its_own_limits_for_each_orientation_from_the_start()
    {
        Content.Open("camera.yaml", """
            place: { at: -69.28 56.57 -69.28, turn: 30 45 0 }
            CameraForPortrait:
              { minZoomForPortrait: 4, maxZoomForPortrait: 20, ZoomClosePortrait: 0.1, minZoomForLandscape: 2, maxZoomForLandscape: 10, ZoomCloselandscape: 0.2 }
            GameCamera: { ZoomLevels: [ {}, { Value: 0.5 }, { Value: 1 } ] }
            Camera: { Orthographic: true }
            """);
        new SceneObject("Interface", typeof(GUIManager));
        AssetStore.Load<SceneObject>("camera").Clone(null);
        Play.Frames(1);
        Assert.Equal((10, 0.2f), (GameCamera.Camera.Size, GameCamera.Instance.GetZoomValue(GameCamera.ZoomLevel.Close)));
        Resize(700, 1000);
        Assert.Equal((20, 0.1f), (GameCamera.Camera.Size, GameCamera.Instance.GetZoomValue(GameCamera.ZoomLevel.Close)));
    }

    static void Resize(int width, int height)
    {
        var window = (HeadlessWindow)App.Window;
        (window.Width, window.Height) = (width, height);
        Play.Frames(1);
    }
}
