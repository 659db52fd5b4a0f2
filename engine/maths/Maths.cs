namespace Vantor.Engine;

/// <summary>
/// Maths that the standard library lacks or does with other conventions. Ours are left-handed, y up, degrees, matrices for row vectors, and depth
/// from -1 to 1.
/// </summary>
public static class Maths
{
    const float Radians = MathF.PI / 180;

    /// <summary>Rounds to the nearest integer, with halves to even.</summary>
    public static float Round(float x) => MathF.Round(x);

    /// <summary>Rounds to the nearest integer, with halves to even. Returns 0 for NaN, and int.MinValue when out of range.</summary>
    public static int ToInt(float x) => ToInt((double)x);

    /// <summary>Rounds to the nearest integer, with halves to even. Returns 0 for NaN, and int.MinValue when out of range.</summary>
    public static int ToInt(double x)
    {
        if (double.IsNaN(x))
            return 0;
        x = Math.Round(x);
        return x is >= int.MinValue and <= int.MaxValue ? (int)x : int.MinValue;
    }

    /// <summary>Returns a stable hash of a string (FNV-1a over UTF-8). Saves and content store it, so it must never change.</summary>
    public static int Hash(string text)
    {
        uint hash = 2166136261;
        Span<byte> buffer = stackalloc byte[256];
        int most = Encoding.UTF8.GetMaxByteCount(text.Length);
        var bytes = most <= buffer.Length ? buffer : new byte[most];
        foreach (byte b in bytes[..Encoding.UTF8.GetBytes(text, bytes)])
            hash = (hash ^ b) * 16777619;
        return (int)hash;
    }

    /// <summary>Nearly the same point.</summary>
    public static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>Nearly the same point.</summary>
    public static bool Same(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-10f;

    /// <summary>So close that single precision cannot tell them apart for sure.</summary>
    public static bool Same(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>The direction with length 1; zero for lengths up to 1e-5.</summary>
    public static Vector3 Normalize(Vector3 v) => v.Length() is > 1e-5f and var length ? v / length : Vector3.Zero;

    /// <summary>The direction with length 1; zero for lengths up to 1e-5.</summary>
    public static Vector2 Normalize(Vector2 v) => v.Length() is > 1e-5f and var length ? v / length : Vector2.Zero;

    /// <summary>Turns about z, then x, then y, by degrees.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Radians, degrees.X * Radians, degrees.Z * Radians);

    /// <summary>Turns about z, then x, then y, by degrees.</summary>
    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new(x, y, z));

    /// <summary>The degrees, each in 0 to 360, that <see cref="FromEuler(Vector3)"/> takes.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        float sinX = 2 * (q.W * q.X - q.Y * q.Z) / MathF.Max(q.LengthSquared(), float.Epsilon);
        float x, y, z;
        if (MathF.Abs(sinX) > 0.999999f)
        {
            // Gimbal lock: y and z rotate about the same axis here, so z can be 0.
            x = MathF.CopySign(90, sinX);
            y = 2 * MathF.Atan2(q.Y, q.W) / Radians;
            z = 0;
        }
        else
        {
            x = MathF.Asin(sinX) / Radians;
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) / Radians;
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) / Radians;
        }
        return new(Positive(x), Positive(y), Positive(z));

        // A tiny negative angle becomes 0 and not 360, so that quarter turns can be counted.
        static float Positive(float angle)
        {
            angle %= 360;
            if (angle < 0)
                angle += 360;
            return angle is < 0.0005f or > 359.9995f ? 0 : angle;
        }
    }

    /// <summary>The rotation that takes +z to a direction and +y as near to `up` as it can.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3? up = null)
    {
        var z = Normalize(forward);
        if (z == Vector3.Zero)
            return Quaternion.Identity;
        var x = Normalize(Vector3.Cross(up ?? Vector3.UnitY, z));
        if (x == Vector3.Zero)
            x = Normalize(Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ * -z.Y : Vector3.UnitY, z));
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Interpolates between two directions along the arc, and linearly between their lengths.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float fromLength = from.Length(), toLength = to.Length(), angle = Angle(from, to) * Radians;
        if (angle < 1e-4f || fromLength < 1e-5f || toLength < 1e-5f)
            return Vector3.Lerp(from, to, t);
        Vector3 a = from / fromLength, side = to / toLength - a * MathF.Cos(angle);
        // Opposite directions have no arc of their own: any will do.
        if (side.LengthSquared() < 1e-8f)
            side = Vector3.Cross(a, MathF.Abs(a.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY);
        side = Vector3.Normalize(side);
        return (a * MathF.Cos(angle * t) + side * MathF.Sin(angle * t)) * float.Lerp(fromLength, toLength, t);
    }

    /// <summary>Degrees between two directions, 0 to 180; 0 when one has next to no length.</summary>
    public static float Angle(Vector3 from, Vector3 to)
    {
        float lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / lengths, -1, 1)) / Radians;
    }

    /// <summary>Degrees between two rotations, 0 to 180.</summary>
    public static float Angle(Quaternion from, Quaternion to)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(from, to)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 / Radians;
    }

    /// <summary>Degrees from one direction to another, -180 to 180, positive when the turn goes about `axis`.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);

    /// <summary>Degrees from one direction to another, -180 to 180, positive when counter-clockwise.</summary>
    public static float SignedAngle(Vector2 from, Vector2 to) => SignedAngle(new(from, 0), new(to, 0), Vector3.UnitZ);

    /// <summary>Goes towards the target by at most `step`, never past it.</summary>
    public static float MoveToward(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);

    /// <summary>Goes towards the target by at most `step`, never past it.</summary>
    public static Vector3 MoveToward(Vector3 from, Vector3 to, float step) =>
        Vector3.Distance(from, to) is var distance && (distance <= step || distance == 0) ? to : from + (to - from) / distance * step;

    /// <summary>Goes towards the target by at most `step`, never past it.</summary>
    public static Vector2 MoveToward(Vector2 from, Vector2 to, float step) =>
        Vector2.Distance(from, to) is var distance && (distance <= step || distance == 0) ? to : from + (to - from) / distance * step;

    /// <summary>Turns towards the target by at most `degrees`, never past it.</summary>
    public static Quaternion TurnToward(Quaternion from, Quaternion to, float degrees) =>
        Angle(from, to) is var angle && angle <= degrees ? to : Quaternion.Slerp(from, to, degrees / angle);

    /// <summary>Turns an angle towards another the short way, by at most `degrees`.</summary>
    public static float TurnToward(float from, float to, float degrees) =>
        MoveToward(from, from + MathF.IEEERemainder(to - from, 360), degrees);

    /// <summary>
    /// A point of the uniform Catmull-Rom curve through all control points but the first and the last, which only shape
    /// its ends; every section has an equal share of t from 0 to 1.
    /// </summary>
    public static Vector3 Spline(ReadOnlySpan<Vector3> controls, float t)
    {
        if (controls.Length < 4)
            return controls.Length == 0 ? Vector3.Zero : controls[controls.Length / 2];
        int sections = controls.Length - 3;
        float along = Math.Clamp(t, 0, 1) * sections;
        int at = Math.Min((int)along, sections - 1);
        float u = along - at;
        Vector3 a = controls[at], b = controls[at + 1], c = controls[at + 2], d = controls[at + 3];
        return 0.5f * (2 * b + (c - a) * u + (2 * a - 5 * b + 4 * c - d) * (u * u) + (3 * b - a - 3 * c + d) * (u * u * u));
    }

    /// <summary>
    /// Returns the control points for a curve through all given points. The two extra points are mirrored at the ends, or taken from the loop if the
    /// first and last point are equal.
    /// </summary>
    public static Vector3[] SplineControls(ReadOnlySpan<Vector3> points)
    {
        if (points.Length < 2)
            return points.ToArray();
        var controls = new Vector3[points.Length + 2];
        points.CopyTo(controls.AsSpan(1));
        bool loop = points.Length > 2 && points[0] == points[^1];
        controls[0] = loop ? points[^2] : 2 * points[0] - points[1];
        controls[^1] = loop ? points[1] : 2 * points[^1] - points[^2];
        return controls;
    }

    /// <summary>Smooth noise in the plane, about 0 to 1, with cells of size 1.</summary>
    public static float Noise(float x, float y)
    {
        float floorX = MathF.Floor(x), floorY = MathF.Floor(y), u = x - floorX, v = y - floorY;
        int cellX = (int)floorX, cellY = (int)floorY;
        float bottom = float.Lerp(Slope(cellX, cellY, u, v), Slope(cellX + 1, cellY, u - 1, v), Fade(u));
        float top = float.Lerp(Slope(cellX, cellY + 1, u, v - 1), Slope(cellX + 1, cellY + 1, u - 1, v - 1), Fade(u));
        return 0.5f + 0.7f * float.Lerp(bottom, top, Fade(v));

        static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

        // The contribution of the pseudo-random gradient at a grid corner to a point near it.
        static float Slope(int x, int y, float dx, float dy)
        {
            uint hash = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77;
            hash = (hash ^ hash >> 15) * 0x2C1B3C6D;
            var (sin, cos) = MathF.SinCos((hash >> 8) * (MathF.Tau / (1 << 24)));
            return cos * dx + sin * dy;
        }
    }

    /// <summary>A perspective view of camera space, which looks along -z; `fieldOfView` is the vertical one in degrees.</summary>
    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        float height = 1 / MathF.Tan(fieldOfView * Radians / 2);
        return new(
            height / aspect, 0, 0, 0,
            0, height, 0, 0,
            0, 0, (far + near) / (near - far), -1,
            0, 0, 2 * far * near / (near - far), 0);
    }

    /// <summary>An orthographic projection of a box in camera space, which looks along -z.</summary>
    public static Matrix4x4 Orthographic(float left, float right, float bottom, float top, float near, float far) => new(
        2 / (right - left), 0, 0, 0,
        0, 2 / (top - bottom), 0, 0,
        0, 0, 2 / (near - far), 0,
        (left + right) / (left - right), (bottom + top) / (bottom - top), (near + far) / (near - far), 1);
}
