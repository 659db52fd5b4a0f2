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
    static Entry[] s_boxes = new Entry[64];
    static Transform[] s_places = new Transform[64];
    static HitShape[] s_shapes = new HitShape[64];
    static int s_count;

    /// <summary>
    /// Fills the buffer with the ray's hits on the layers of the mask, in no particular order, and returns their number. Hits that do not fit into
    /// the buffer are dropped.
    /// </summary>
    public static int Raycast(Ray ray, Hit[] buffer, float distance = float.PositiveInfinity, int mask = -1)
    {
        int found = 0;
        Vector3 inverse = Inverse(ray.Direction);
        for (int i = 0; i < s_count && found < buffer.Length; i++)
            if (Meets(i, ray, inverse, distance, mask, out float way))
                buffer[found++] = new() { Shape = s_shapes[i], Distance = way, Point = ray.At(way) };
        return found;
    }

    /// <summary>Finds the first shape that the ray hits on the layers of the mask.</summary>
    public static bool Nearest(Ray ray, out Hit hit, float distance = float.PositiveInfinity, int mask = -1)
    {
        hit = default;
        Vector3 inverse = Inverse(ray.Direction);
        for (int i = 0; i < s_count; i++)
            if (Meets(i, ray, inverse, distance, mask, out float way) && (hit.Shape == null || way < distance))
            {
                distance = way;
                hit = new() { Shape = s_shapes[i], Distance = way, Point = ray.At(way) };
            }
        return hit.Shape != null;
    }

    internal static void Add(HitShape shape)
    {
        if (s_count == s_shapes.Length)
        {
            Array.Resize(ref s_boxes, s_count * 2);
            Array.Resize(ref s_places, s_count * 2);
            Array.Resize(ref s_shapes, s_count * 2);
        }
        shape.PickingIndex = s_count;
        (s_shapes[s_count], s_places[s_count], s_boxes[s_count]) = (shape, shape.Transform, new() { IsStale = true });
        s_count++;
    }

    internal static void Remove(HitShape shape)
    {
        int at = shape.PickingIndex, last = --s_count;
        (s_shapes[at], s_places[at], s_boxes[at]) = (s_shapes[last], s_places[last], s_boxes[last]);
        s_shapes[at].PickingIndex = at;
        shape.PickingIndex = -1;
        s_shapes[last] = null!;
        s_places[last] = null!;
    }

    /// <summary>Marks a shape's bounding box to be recalculated.</summary>
    internal static void Touch(int index) => s_boxes[index].IsStale = true;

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
        ref Entry box = ref s_boxes[index];
        uint stamp = s_places[index].WorldStamp;
        if (box.IsStale || box.Stamp != stamp)
        {
            Bounds bounds = s_shapes[index].FindBounds();
            box = new() { Min = bounds.Min, Max = bounds.Max, Stamp = stamp };
        }
        return MeetsBox(ray.Origin, inverse, box.Min, box.Max, out distance) && distance <= limit
            && (mask & 1 << s_shapes[index].SceneObject.Layer) != 0
            && s_shapes[index].Meets(ray, out distance) && distance <= limit;
    }
}
