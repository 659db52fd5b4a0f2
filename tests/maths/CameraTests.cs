namespace Cloverfold.Tests;

public class CameraTests
{
    [PlayTest]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ground_point_on_the_screen_leads_back_to_itself_also_through_the_matrices(bool orthographic)
    {
        GameLoop.Resize(1000, 500);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Orthographic = orthographic;
        camera.Transform.Euler = new(45, 45, 0);
        camera.Transform.Position = new Vector3(7, 0, -3) - camera.Transform.Forward * 20;
        Vector3 ground = new(9, 0, -2);

        var screen = camera.WorldToScreen(ground);
        Assert.InRange(screen.X, 500, 1000);
        Assert.True(Vector3.Distance(ground, camera.ScreenToWorld(screen)) < 1e-3f);
        var ray = camera.ScreenRay(new(screen.X, screen.Y));
        Assert.True(new Plane(Vector3.UnitY, 0).Raycast(ray, out float distance));
        Assert.True(Vector3.Distance(ground, ray.At(distance)) < 1e-3f);

        Matrix4x4.Invert(camera.WorldToClip, out var back);
        Vector3 near = Through(-1), far = Through(1);
        Assert.True(new Plane(Vector3.UnitY, 0).Raycast(new(near, far - near), out distance));
        Assert.True(Vector3.Distance(ground, new Ray(near, far - near).At(distance)) < 2e-3f);

        Vector3 Through(float depth)
        {
            var point = Vector4.Transform(new Vector4(screen.X / 500 - 1, screen.Y / 250 - 1, depth, 1), back);
            return new Vector3(point.X, point.Y, point.Z) / point.W;
        }
    }
}
