namespace Cloverfold.Pictures;

/// <summary>Looks into a room along +z, with upright walls. The back wall is at z = 0, the floor at y = 0, and lengths are metres.</summary>
/// <param name="Size">The size of the whole picture in pixels.</param>
/// <param name="Scale">The pixels of a metre on the back wall.</param>
/// <param name="Horizon">The row of pixels that is level with the eye.</param>
/// <param name="HalfWidth">How far the side walls are from the middle.</param>
sealed record RoomCamera(Int2 Size, float Scale, float Horizon, Vector3 Eye, float HalfWidth)
{
    /// <summary>A room is this many units high in the game.</summary>
    public const int Height = 720;

    public static RoomCamera Read(PartText room, float pixelsPerUnit)
    {
        var eye = room.Vector("eye");
        float metre = room.Number("metre", 0);
        return new RoomCamera(new Int2((int)MathF.Round(room.Number("width", 0) * pixelsPerUnit), (int)MathF.Round(Height * pixelsPerUnit)),
            metre * pixelsPerUnit, (room.Number("floorline", 0) - eye.Y * metre) * pixelsPerUnit, eye, room.Number("sides", 0));
    }

    /// <summary>The pixel of a point, from the upper left, and as z the pixels of a metre there, which grow towards the eye.</summary>
    public Vector3 Project(Vector3 point)
    {
        float near = Scale * Eye.Z / (Eye.Z - point.Z);
        return new Vector3(Size.X / 2f + (point.X - Eye.X) * near, Horizon + (Eye.Y - point.Y) * near, near);
    }

    /// <summary>The point of the floor or of a wall that a pixel shows.</summary>
    public (Vector3 Point, Vector3 Normal) BareRoomAt(float x, float y)
    {
        var ray = new Vector3((x - Size.X / 2f) / Scale, (Horizon - y) / Scale, -Eye.Z);
        var (reach, normal) = (1f, -Vector3.UnitZ);
        if (Eye.Y + ray.Y < 0)
            (reach, normal) = (-Eye.Y / ray.Y, Vector3.UnitY);
        if (MathF.Abs(Eye.X + ray.X * reach) > HalfWidth)
            (reach, normal) = ((MathF.Sign(ray.X) * HalfWidth - Eye.X) / ray.X, Vector3.UnitX * -MathF.Sign(ray.X));
        return (Eye + ray * reach, normal);
    }

    /// <summary>What sticks through a wall or the floor is not drawn.</summary>
    public bool IsInside(Vector3 point) => point.Y > -0.01f && point.Z < 0.03f && MathF.Abs(point.X) < HalfWidth + 0.03f;
}
