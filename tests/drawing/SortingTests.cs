/*
 * Checks the order in which cameras draw sprites, which sprites they leave out, who is told on
 * leaving the view, and that running frames allocates nothing. Each test builds a Stage, whose
 * constructor makes a recording device the current one, and adds sprites whose numbers travel to
 * the device in the red part of their color. Stage.Draw clears the recorder, runs one game frame
 * and returns those numbers from back to front, so an expected list is a drawing order. The
 * numbers have to stay within 0 to 255 to survive that way.
 */
namespace Cloverfold.Tests;

public class SortingTests
{
    [PlayTest]
    public void Layer_then_order_then_depth_then_tree()
    {
        var stage = new Stage();
        stage.Add(1, depth: 1);
        stage.Add(2, depth: 5);
        stage.Add(3, depth: 1);
        stage.Add(4, depth: 9, order: 1);
        // Sprites 5 and 7 set order against layer: 5 has the smallest order but the GUI layer and
        // is drawn last, 7 has the largest order but the Ground layer and is drawn first.
        var above = stage.Add(5, depth: 9, order: int.MinValue);
        above.SortLayer = SortLayers.GUI;
        // At depth -50 this is the sprite nearest to the camera at z -100, yet it is drawn before
        // 1 to 4, because order is compared before depth.
        stage.Add(6, depth: -50, order: -2_000_000);
        var below = stage.Add(7, order: int.MaxValue);
        below.SortLayer = SortLayers.Find("Ground")!.Value;
        for (int frame = 0; frame < 3; frame++)
            Assert.Equal([7, 6, 2, 1, 3, 4, 5], stage.Draw());

        // Changes of order or position apply at once, and ties are drawn in tree order.
        above.Transform.MoveToFirst();
        above.SortLayer = SortLayers.Default;
        above.SortOrder = 0;
        // Sprite 5 now equals 1 and 3 in layer, order and depth, so only its first place in the
        // tree puts it before them.
        above.Transform.Position = new Vector3(0, 0, 1);
        Assert.Equal([7, 6, 2, 5, 1, 3, 4], stage.Draw());
    }

    [PlayTest]
    public void Many_equal_ones_keep_their_order()
    {
        var stage = new Stage();
        var expected = new List<int>();
        for (int i = 0; i < 240; i++)
            stage.Add(i, depth: i % 3);
        // The farthest depth comes first, so the runs are 2, 5, 8 and so on, then 1, 4, 7, then 0,
        // 3, 6. A sort that is not stable would mix the numbers within a run.
        for (int depth = 2; depth >= 0; depth--)
            for (int i = depth; i < 240; i += 3)
                expected.Add(i);
        Assert.Equal(expected, stage.Draw());
        // One batch is possible because the sprites share the one texture of the stage.
        Assert.Single(stage.Device.Batches);
    }

    [PlayTest]
    public void A_group_sorts_as_one()
    {
        var stage = new Stage();
        var house = new SceneObject("house");
        stage.Add(1, order: 100, below: house);
        stage.Add(2, order: 50, below: house);
        stage.Add(3, order: 1);
        Assert.Equal([3, 2, 1], stage.Draw());

        var group = house.Add<SortGroup>();
        // The group's order 0 now stands for both children against the 1 of sprite 3, and their
        // own 50 and 100 count only between themselves.
        Assert.Equal([2, 1, 3], stage.Draw());
        group.SortOrder = 2;
        Assert.Equal([3, 2, 1], stage.Draw());
        group.SortOrder = 0;
        group.Enabled = false;
        Assert.Equal([3, 2, 1], stage.Draw());
        group.Enabled = true;
        Assert.Equal([2, 1, 3], stage.Draw());

        var sign = new SceneObject("sign");
        sign.Transform.SetParent(house.Transform, false);
        stage.Add(4, below: sign);
        var signGroup = sign.Add<SortGroup>();
        signGroup.SortOrder = 200;
        // Inside the house the orders are 50, 100 and 200, hence 2, 1, 4. Once the sign's group is
        // outermost, its 200 is compared with the 1 of sprite 3 instead, and 4 moves to the end.
        Assert.Equal([2, 1, 4, 3], stage.Draw());
        signGroup.IsOutermost = true;
        Assert.Equal([2, 1, 3, 4], stage.Draw());
        sign.SetActive(false);

        EngineObject.DestroyNow(group);
        Assert.Equal([3, 2, 1], stage.Draw());
    }

    [PlayTest]
    public void Cameras_draw_in_their_order_what_their_layers_hold()
    {
        var stage = new Stage();
        stage.Add(1);
        stage.Add(2).SceneObject.Layer = Layers.Interface;
        stage.Add(3).Transform.Position = new Vector3(500, 0, 0);
        var second = new SceneObject("interface camera").Add<Camera>();
        second.Transform.Position = new Vector3(0, 0, -100);
        second.LayerMask = 1 << Layers.Interface;
        second.Order = -1;
        // The masks complement each other, so no sprite is drawn by both cameras. Sprite 3 is
        // missing below because x 500 lies outside the view.
        stage.Camera.LayerMask = ~second.LayerMask;
        Assert.Equal([2, 1], stage.Draw());
        second.Order = 1;
        Assert.Equal([1, 2], stage.Draw());
        Assert.Equal([0], stage.Device.Targets);
    }

    [PlayTest]
    public void A_camera_draws_at_once_into_a_target()
    {
        var stage = new Stage();
        var seen = stage.Add(1);
        stage.Add(2).SceneObject.Layer = Layers.Interface;
        stage.Draw();
        stage.Device.Clear();
        var target = new RenderTarget(64, 32, samples: 4);
        stage.Camera.Render(target, 1 << Layers.Interface);
        Assert.Equal([2], stage.Device.Quads);
        Assert.NotEqual(0, Assert.Single(stage.Device.Targets));
        // Rendering into a target must leave the camera's state alone: its own target stays unset,
        // and sprite 1 still counts as visible although the mask left it out.
        Assert.True(stage.Camera.Target == null && seen.IsVisible);
        Assert.Equal((64, 32), (target.Copy().Width, target.Copy().Height));
        Assert.Equal([1, 2], stage.Draw());

        // A camera whose target is destroyed draws nothing, not even into the window.
        stage.Camera.Target = target;
        EngineObject.DestroyNow(target);
        Assert.Empty(stage.Draw());
    }

    sealed class Witness : SceneComponent
    {
        public int Unseen;
        protected override void WhenUnseen() => Unseen++;
    }

    [PlayTest]
    public void Who_leaves_the_view_is_told()
    {
        var stage = new Stage();
        var painter = stage.Add(1);
        var witness = painter.SceneObject.Add<Witness>();
        painter.Transform.Position = new Vector3(100, 0, 0);
        stage.Draw();
        // The sprite has not been in view yet, so there is nothing to leave and no call.
        Assert.Equal((false, 0), (painter.IsVisible, witness.Unseen));
        painter.Transform.Position = default;
        stage.Draw();
        Assert.True(painter.IsVisible);
        painter.SceneObject.SetActive(false);
        stage.Draw();
        painter.SceneObject.SetActive(true);
        stage.Draw();
        // Being switched off and on again in the same place does not count as leaving the view.
        Assert.Equal(0, witness.Unseen);
        painter.Transform.Position = new Vector3(0, -100, 0);
        stage.Draw();
        // The second frame outside must not repeat the call, so the count stays at 1.
        stage.Draw();
        Assert.Equal((false, 1), (painter.IsVisible, witness.Unseen));
    }

    [PlayTest]
    public void An_idle_scene_allocates_nothing()
    {
        var stage = new Stage();
        for (int i = 0; i < 1000; i++)
            stage.Add(i % 256, depth: i);
        var mover = stage.Add(1);
        for (int i = 0; i < 50; i++)
            GameLoop.Frame(0.02f);
        // Without a device the recorder takes no part in the measured frames, so what its lists
        // allocate is not counted. One frame runs before the measuring starts.
        Drawing.Device = null;
        GameLoop.Frame(0.02f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            // The depth changes with each frame, so the measured frames include sorting the mover
            // into a new place.
            mover.Transform.Position = new Vector3(i % 2, 0, i);
            GameLoop.Frame(0.02f);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
