namespace Cloverfold.Tests;

public class CircleMaskTests
{
    [PlayTest]
    public void A_picture_becomes_an_ellipse_of_its_size()
    {
        var mask = new SceneObject("Portrait").Add<CircleMask>();
        var mesh = new VertexBuffer();
        mesh.AddQuad(new Vector2(0, 0), new Vector2(100, 50), Color.White, Vector2.Zero, Vector2.One);
        mask.ModifyMesh(mesh);
        Assert.Equal(17, mesh.Count);
        Assert.Equal(16 * 3, mesh.Triangles.Length);
        Assert.Equal((new(50, 25, 0), new(0.5f, 0.5f)), (mesh.Get(0).Position, mesh.Get(0).UV));
        Assert.Equal(new(100, 25, 0), mesh.Get(1).Position);
        Assert.Equal(50, mesh.Get(5).Position.Y, 0.001f);
    }
}
