/*
 * Runs small scenes built in code through the 2D physics: a hinged plate, a box on a floor, point
 * and circle queries, and a motorised wheel. Part makes an object with a body and one shape, and
 * Pin joins a plate to a trigger circle by a hinge. World2D is static, so a test that stops it has
 * to start it again before it can expect movement.
 */
namespace Cloverfold.Tests;

public class Physics2DTests
{
    static T Part<T>(string name, float x, float y, Transform parent = null, bool dynamic = false) where T : Shape2D
    {
        var part = new SceneObject(name);
        part.Transform.Parent = parent;
        part.Transform.LocalPosition = new(x, y, 0);
        part.Add<Body2D>().IsDynamic = dynamic;
        return part.Add<T>();
    }

    static Hinge2D Pin(Shape2D plate, float x)
    {
        var hole = Part<Circle2D>("Hole", x, 0, plate.Transform.Parent);
        // The hole overlaps the end of the plate; as a trigger it can hold the hinge without
        // pushing the plate away.
        hole.IsTrigger = true;
        // Anchor and hole meet at (x, 0) only because the plate lies unturned at the origin of the
        // parent they share.
        var hinge = plate.SceneObject.Add<Hinge2D>();
        (hinge.Connected, hinge.Anchor) = (hole.Body, new(x, 0));
        return hinge;
    }

    [PlayTest]
    public void A_plate_rests_on_two_hinges_follows_its_parent_swings_on_one_and_falls_on_none()
    {
        var level = new SceneObject("Level").Transform;
        var plate = Part<Polygon2D>("Plate", 0, 0, level, dynamic: true);
        (plate.Points, plate.Rounding, plate.Body.AngularDrag) = ([new(-1, 0), new(1, 0)], 0.3f, 8);
        Hinge2D left = Pin(plate, -1), right = Pin(plate, 1);
        Play.Wait(1);
        // Plate and holes must be carried along together: a plate left behind would show a local
        // offset or be dragged back with some speed.
        level.Position = new(40, 7, 1);
        Play.Wait(0.1f);
        Assert.True(plate.Transform.LocalPosition.Length() < 0.01f);
        Assert.True(plate.Body.Velocity.Length() < 0.01f);

        right.Enabled = false;
        Play.Wait(8);
        // The plate now hangs from its left end at (-1, 0), so its centre settles one unit below,
        // at (-1, -1). The high angular drag ends the swing within the eight seconds.
        Assert.Equal(-90, plate.Body.Rotation, 2f);
        Assert.True(Vector3.Distance(new(-1, -1, 0), plate.Transform.LocalPosition) < 0.05f);

        left.Enabled = false;
        World2D.Running = false;
        Play.Wait(1);
        Assert.Equal(-1, plate.Transform.LocalPosition.Y, 0.05f);
        World2D.Running = true;
        Play.Wait(1);
        // One second of free fall is about 4.9 units, from -1 to -5.9. Any fall while the world
        // was stopped would show up here too.
        Assert.Equal(-5.9f, plate.Transform.LocalPosition.Y, 0.3f);
    }

    [PlayTest]
    [InlineData("moved")]
    [InlineData("hidden")]
    [InlineData("ignored")]
    [InlineData("layer")]
    public void A_sleeping_body_falls_when_its_support_is_gone(string how)
    {
        var floor = Part<Rect2D>("Floor", 0, 0);
        var box = Part<Rect2D>("Box", 0, 1.5f, dynamic: true);
        box.Layer = 3;
        Play.Wait(2);
        // Without this check the box might still be awake, and the test would not show that losing
        // the support wakes it.
        Assert.True(box.Body.IsResting);
        Assert.Equal(1, box.Transform.Position.Y, 0.03f);

        if (how == "moved")
            floor.Transform.Position = new(5, 0, 0);
        if (how == "hidden")
            floor.SceneObject.SetActive(false);
        if (how == "ignored")
            World2D.Ignore(floor, box);
        if (how == "layer")
            World2D.IgnoreLayers(0, 3);
        Play.Wait(1);
        Assert.True(box.Transform.Position.Y < -3);
    }

    [PlayTest]
    public void Queries_see_moves_of_the_same_frame_and_list_the_front_first()
    {
        var back = Part<Polygon2D>("Back", 0, 0);
        // The shape is an L, so (1.5, 1.5) lies in its notch, outside but only 0.5 from the
        // nearest edges. A circle of 0.6 therefore touches it where a point does not.
        back.Points = [new(0, 0), new(2, 0), new(2, 1), new(1, 1), new(1, 2), new(0, 2)];
        var front = Part<Circle2D>("Front", 9, 9);
        front.IsTrigger = true;
        // No frame passes before the query, so it must find the circle here and not at (9, 9). The
        // Z of -1 puts it in front.
        front.Transform.Position = new(0.5f, 0.5f, -1);
        List<Shape2D> hits = [];
        World2D.At(new(0.5f, 0.5f), hits);
        Assert.Equal([front, back], hits);
        World2D.At(new(1.5f, 1.5f), hits);
        Assert.Empty(hits);
        Assert.Equal(1, World2D.InCircle(new(1.5f, 1.5f), 0.6f, new Shape2D[4]));
        Assert.Equal(0, World2D.InCircle(new(1.5f, 1.5f), 0.6f, []));
    }

    [PlayTest]
    public void A_wheel_is_turned_by_code_and_by_its_motor_and_nothing_is_simulated_without_it()
    {
        var wheel = new SceneObject("Wheel");
        var hinge = wheel.Add<Hinge2D>();
        var body = wheel.Get<Body2D>();
        body.MoveRotation(-750);
        // MoveRotation only takes effect once the simulation runs.
        Assert.Equal(0, body.Rotation);
        Play.Wait(0.1f);
        Assert.Equal(-750, body.Rotation, 0.01f);
        // The body keeps full turns, while the transform wraps them: -750 + 3 * 360 = 330.
        Assert.Equal(330, wheel.Transform.Euler.Z, 0.01f);

        (hinge.UseMotor, hinge.MotorSpeed) = (true, 900);
        // This hinge has no connected body, and it must accept the new place instead of pulling
        // the wheel back.
        wheel.Transform.Position = new(3, 4, 0);
        Play.Wait(1);
        Assert.Equal(900, body.AngularVelocity, 5f);
        Assert.True(Vector3.Distance(new(3, 4, 0), wheel.Transform.Position) < 0.01f);

        wheel.SetActive(false);
        int steps = World2D.Steps;
        Play.Wait(1);
        // The hidden wheel was the only body, so the step counter has to stand still.
        Assert.Equal(steps, World2D.Steps);
    }
}
