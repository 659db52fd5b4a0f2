/*
 * Measures frames in which a hundred objects carry three bubbles each while the camera moves. Open
 * builds the scene and runs 400 frames before either figure starts to count.
 */
namespace Cloverfold.Bench;

static class ManyBubbles
{
    const float delta = 1 / 60f;

    [Figure("frame with 300 bubbles in a moving view", 0.4, "ms")]
    static double Frame()
    {
        Open();
        return 1000 * Median.Run(400, MoveAndDraw);
    }

    [Figure("bytes of a frame with 300 bubbles in a moving view", 0, "bytes")]
    static double Bytes()
    {
        Open();
        // The median of single frames: allocations in up to 15 of the 31 do not show.
        return Median.Of(31, static () => Allocated.ByRun(1, MoveAndDraw));
    }

    static void MoveAndDraw()
    {
        // Goes 100 frames one way and 100 back, 2 units each, so the view changes in each frame
        // without drifting away.
        GameCamera.Transform.Position += new Vector3(FrameTime.Count % 200 < 100 ? 0.02f : -0.02f, 0, 0);
        GameLoop.Frame(delta);
    }

    /// <summary>Puts a fan of three over each of a hundred objects, all of them in view.</summary>
    static void Open()
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = new BlindDevice();
        AssetStore.Load<SceneObject>("world/camera").Clone(null);
        var flour = AssetStore.Load<Sprite>("items/flour");
        for (var i = 0; i < 100; i++)
        {
            var owner = new SceneObject("Building").Transform;
            owner.Position = new(i % 10 - 6, 0, i / 10 - 6);
            var group = Bubbles.GetBubbleNode(owner).GroupAdd();
            for (var k = 0; k < 3; k++)
                group.Icon(flour, i % 2 == 0 ? BubbleType.Drop : BubbleType.Icon);
        }
        for (var i = 0; i < 400; i++)
            MoveAndDraw();
    }
}
