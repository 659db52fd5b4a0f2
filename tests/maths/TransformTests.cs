namespace Cloverfold.Tests;

public class TransformTests
{
    static void Near(Vector3 expected, Vector3 found) =>
        Assert.True(Vector3.Distance(expected, found) < 1e-3f, $"expected {expected}, found {found}");

    [Fact]
    public void Turns_go_the_agreed_way_and_read_back()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(0, 90, 0)));
        Near(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Maths.FromEuler(0, 0, 90)));
        // About z first, then x, then y.
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitX, Maths.FromEuler(90, 90, 90)));
        Near(new(10, 270, 350), Maths.ToEuler(Maths.FromEuler(10, -90, -10)));
        Near(new(90, 30, 0), Maths.ToEuler(Maths.FromEuler(90, 30, 0)));
        Near(Vector3.Normalize(new(1, 2, 3)), Vector3.Transform(Vector3.UnitZ, Maths.LookRotation(new(1, 2, 3))));
    }

    [PlayTest]
    public void Mirrored_turned_and_scaled_parents_keep_points_and_world_places()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Position = new(3, 1, -2);
        parent.LocalEuler = new(20, 130, 40);
        parent.LocalScale = new(-2, 2, 2);
        var child = new SceneObject("child").Transform;
        child.SetParent(parent, false);
        child.LocalPosition = new(1, 2, 3);
        child.LocalEuler = new(10, 20, 30);
        child.LocalScale = new(1, -0.5f, 3);

        Vector3 point = new(0.3f, -4, 2), world = child.ToWorld(point);
        Near(point, child.ToLocal(world));
        child.SetParent(null, true);
        Near(world, child.ToWorld(point));
        child.SetParent(parent, true);
        Near(world, child.ToWorld(point));
        Near(new(1, 2, 3), child.LocalPosition);
        Near(new(1, -0.5f, 3), child.LocalScale);

        child.Changed = false;
        parent.LocalScale = Vector3.One;
        Assert.True(child.Changed);
    }
}
