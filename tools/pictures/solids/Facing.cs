namespace Cloverfold.Pictures;

static class Facing
{
    /// <summary>
    /// Rotates a part that faces -x towards the viewer. It is for parts that the game rotates itself, such as sails, which the camera then
    /// foreshortens correctly.
    /// </summary>
    public static readonly Matrix4x4 Eye = Find();

    static Matrix4x4 Find()
    {
        var up = Vector3.Normalize(Vector3.UnitY - Light.View * Light.View.Y);
        var left = Vector3.Normalize(new Vector3(-1, 0, 1));
        return new Matrix4x4(-Light.View.X, -Light.View.Y, -Light.View.Z, 0, up.X, up.Y, up.Z, 0, left.X, left.Y, left.Z, 0, 0, 0, 0, 1);
    }
}
