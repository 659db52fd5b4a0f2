namespace Vantor.Engine;

/// <summary>Finds the hit shapes along a ray. Shapes that have moved or changed are updated before the next query.</summary>
public static class Picking
{
    struct Entry
    {
        public Vector3 Min, Max;
        public uint Stamp;
        public bool IsStale;
    }

    // A ray is tested against all boxes, which is fastest when they are contiguous in memory.
    static Entry[] boxes = new Entry[64];
    static Transform[] places = new Transform[64];
    static HitShape[] shapes = new HitShape[64];
    static int count;

    /// <summary>
    /// Fills the buffer with the ray's hits on the layers of the mask, in no particular order, and returns their number. Hits that do not fit into
    /// the buffer are dropped.
    /// </summary>
    public static int Raycast(Ray ray, Hit[] buffer, float distance = float.PositiveInfinity, int mask = -1)
    {
        int found = 0;
        Vector3 inverse = Inverse(ray.Direction);
        for (int i = 0; i < count && found < buffer.Length; i++)
            if (Meets(i, ray, inverse, distance, mask, out float way))
                buffer[found++] = new() { Shape = shapes[i], Distance = way, Point = ray.At(way) };
        return found;
    }

    /// <summary>Finds the first shape that the ray hits on the layers of the mask.</summary>
    public static bool Nearest(Ray ray, out Hit hit, float distance = float.PositiveInfinity, int mask = -1)
    {
        hit = default;
        Vector3 inverse = Inverse(ray.Direction);
        for (int i = 0; i < count; i++)
            if (Meets(i, ray, inverse, distance, mask, out float way) && (hit.Shape == null || way < distance))
            {
                distance = way;
                hit = new() { Shape = shapes[i], Distance = way, Point = ray.At(way) };
            }
        return hit.Shape != null;
    }

    internal static void Add(HitShape shape)
    {
        if (count == shapes.Length)
        {
            Array.Resize(ref boxes, count * 2);
            Array.Resize(ref places, count * 2);
            Array.Resize(ref shapes, count * 2);
        }
        shape.PickingIndex = count;
        (shapes[count], places[count], boxes[count]) = (shape, shape.Transform, new() { IsStale = true });
        count++;
    }

    internal static void Remove(HitShape shape)
    {
        int at = shape.PickingIndex, last = --count;
        (shapes[at], places[at], boxes[at]) = (shapes[last], places[last], boxes[last]);
        shapes[at].PickingIndex = at;
        shape.PickingIndex = -1;
        shapes[last] = null!;
        places[last] = null!;
    }

    /// <summary>Marks a shape's bounding box to be recalculated.</summary>
    internal static void Touch(int index) => boxes[index].IsStale = true;

    internal static Vector3 Inverse(Vector3 direction) => new(Inverse(direction.X), Inverse(direction.Y), Inverse(direction.Z));

    /// <summary>Where a ray, given by the inverse of its direction, enters a box.</summary>
    internal static bool MeetsBox(Vector3 origin, Vector3 inverse, Vector3 min, Vector3 max, out float distance)
    {
        Vector3 a = (min - origin) * inverse, b = (max - origin) * inverse;
        Vector3 enter = Vector3.Min(a, b), leave = Vector3.Max(a, b);
        distance = Math.Max(Math.Max(enter.X, enter.Y), Math.Max(enter.Z, 0));
        return distance <= Math.Min(leave.X, Math.Min(leave.Y, leave.Z));
    }

    // A tiny number in place of 0 keeps the sums finite.
    static float Inverse(float x) => 1 / (MathF.Abs(x) < 1e-20f ? 1e-20f : x);

    static bool Meets(int index, in Ray ray, Vector3 inverse, float limit, int mask, out float distance)
    {
        ref Entry box = ref boxes[index];
        uint stamp = places[index].WorldStamp;
        if (box.IsStale || box.Stamp != stamp)
        {
            Bounds bounds = shapes[index].FindBounds();
            box = new() { Min = bounds.Min, Max = bounds.Max, Stamp = stamp };
        }
        return MeetsBox(ray.Origin, inverse, box.Min, box.Max, out distance) && distance <= limit
            && (mask & 1 << shapes[index].SceneObject.Layer) != 0
            && shapes[index].Meets(ray, out distance) && distance <= limit;
    }
}
