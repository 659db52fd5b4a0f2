/*
 * Hands small hand-made meshes to the effects that reshape pictures and compares the vertices with
 * numbers worked out by hand. ModifyMesh is called directly and changes the given mesh in place,
 * so a new or cleared mesh is needed for each effect.
 */
namespace Cloverfold.Tests;

public class MeshEffectTests
{
    /// <summary>
    /// The corners run from bottom left over top left and top right to bottom right, and the checks
    /// by index rely on this order.
    /// </summary>
    static VertexBuffer Square(float half)
    {
        var mesh = new VertexBuffer();
        mesh.AddQuad(new Vector2(-half), new Vector2(half), Color.White, Vector2.Zero, Vector2.One);
        return mesh;
    }

    [PlayTest]
    public void A_dark_picture_covers_the_window_around_itself()
    {
        var page = new SceneObject("Page", typeof(Canvas));
        Content.Open("hole.yaml", "rect: { at: 100 50, size: 200 100 }\nImage: {}\nFill: { OwnerImage: . }\n");
        var hole = AssetStore.Load<SceneObject>("hole").Clone(page.Transform);
        Play.Frames(2);
        var mesh = Square(10);
        hole.Get<Fill>().ModifyMesh(mesh);
        // The four corners of the picture stay, and eight quads are laid around it.
        Assert.Equal(4 + 8 * 4, mesh.Count);
        Vector3 low = default, high = default;
        foreach (var vertex in mesh.Vertices)
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        // Measured from the middle of the picture at (100, 50): the left edge of the window is at
        // -640 - 100 = -740, and a margin of 7500 takes it to -8240.
        Assert.Equal((new Vector3(-640 - 100 - 7500, -360 - 50 - 7500, 0), new Vector3(640 - 100 + 7500, 360 - 50 + 7500, 0)), (low, high));
    }

    [PlayTest]
    public void Pictures_lean_bend_and_turn()
    {
        var holder = new SceneObject("Holder");
        var mesh = Square(10);
        holder.Add<Heeling>().heelX = new(0.1f, 0.1f);
        holder.Get<Heeling>().ModifyMesh(mesh);
        // The bottom corners move in by 0.1 * 10 and the top ones out by as much.
        Assert.Equal([-9, -11, 11, 9], Array.ConvertAll(mesh.Vertices.ToArray(), vertex => vertex.Position.X));

        mesh = Square(10);
        holder.Add<Radios>().addX = 0;
        holder.Get<Radios>().ModifyMesh(mesh);
        Assert.Equal(-10, mesh.Get(3).Position.Y, 0.001f);
        Assert.Equal(-10 + 15 * MathF.Sin(4), mesh.Get(0).Position.Y, 0.001f);
        // With the pivot at the right edge there is nothing to measure by.
        mesh.Clear();
        mesh.AddQuad(new Vector2(-10), Vector2.Zero, Color.White, Vector2.Zero, Vector2.One);
        holder.Get<Radios>().ModifyMesh(mesh);
        Assert.Equal(new Vector3(-10, -10, 0), mesh.Get(0).Position);

        mesh = Square(10);
        holder.Add<RotateUV>().angle = 45;
        holder.Get<RotateUV>().ModifyMesh(mesh);
        // The corner moves from (0, 0) to the middle of the lower edge. Turning alone would take
        // it below the picture, to about -0.21.
        Assert.Equal(0.5f, mesh.Get(0).UV.X, 0.001f);
        Assert.Equal(0, mesh.Get(0).UV.Y, 0.001f);
    }

    [PlayTest]
    public void A_picture_becomes_a_part_of_a_ring()
    {
        Content.Open("fan.yaml", "Radial: { Angle: 90, Offset: 0.5, Segments: 4 }\n");
        var fan = AssetStore.Load<SceneObject>("fan").Clone(null).Get<Radial>();
        var mesh = Square(10);
        fan.ModifyMesh(mesh);
        // Four segments need five spokes of two vertices each, and 4 * 2 triangles with three
        // indices. The inner radius is 0.5 * 10.
        Assert.Equal((10, 24), (mesh.Count, mesh.Triangles.Length));
        Assert.Equal((new Vector3(5, 0, 0), new Vector3(10, 0, 0)), (mesh.Get(0).Position, mesh.Get(1).Position));
        Assert.Equal(10, mesh.Get(9).Position.Y, 0.001f);
    }
}
