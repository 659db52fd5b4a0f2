namespace Vantor.SDK;

/// <summary>Turns depth along the main camera's view into sorting orders: what is nearer is drawn later.</summary>
static class ViewDepth
{
    const int OrdersPerUnit = 1000;

    /// <summary>The direction towards the camera, scaled by the number of sorting orders per world unit.</summary>
    public static Vector3 Direction => Camera.Main.Transform.Forward * -OrdersPerUnit;

    /// <summary>The order of what lies at an offset.</summary>
    public static int Order(Vector3 offset, Vector3 direction) => Maths.ToInt(Vector3.Dot(offset, direction));
}
