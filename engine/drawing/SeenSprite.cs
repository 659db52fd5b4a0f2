namespace Vantor.Engine;

/// <summary>A sprite that the player sees at a point of the view, or close to it.</summary>
/// <param name="Gap">The distance from the point to the nearest opaque pixel, in world units; 0 on one.</param>
public readonly record struct SeenSprite(SpritePainter Painter, float Gap)
{
    /// <summary>Where it is drawn among the others of its group.</summary>
    ulong Key { get; init; }

    /// <summary>
    /// Finds the sprites of the world on and around a ray of the camera, the topmost last. Shadows and the ground are left out.
    /// </summary>
    /// <param name="reach">How far from the ray to look, in world units.</param>
    /// <param name="isAnywhere">Whether to find also what the last picture did not show.</param>
    public static void Find(Camera camera, Ray ray, float reach, List<SeenSprite> found, bool isAnywhere = false)
    {
        found.Clear();
        Find(Drawing.Units, camera.LayerMask, camera.DepthAxis, ray, Picking.Inverse(ray.Direction), reach, found, isAnywhere);
    }

    static void Find(List<DrawUnit> units, int layers, Vector3 axis, in Ray ray, Vector3 inverse, float reach, List<SeenSprite> found, bool isAnywhere)
    {
        int start = found.Count;
        foreach (var unit in units)
        {
            if (!(isAnywhere || unit.IsVisible) || (unit.Layers & layers) == 0 || unit.SortLayer.Value < 0)
                continue;
            int before = found.Count;
            if (unit is SortGroup group)
                Find(group.Members, layers, axis, ray, inverse, reach, found, isAnywhere);
            else if (unit is SpritePainter { CatchesPointer: true } painter && painter.GapTo(ray, inverse, reach) is < float.PositiveInfinity and var gap)
                found.Add(new(painter, gap));
            if (found.Count == before)
                continue;

            // All that was found in this unit is drawn together, above what has a smaller key.
            ulong key = SortEntry.MakeKey(unit.SortLayer.Value, unit.SortOrder, Vector3.Dot(unit.Transform.World.Translation, axis));
            for (int i = before; i < found.Count; i++)
                found[i] = found[i] with { Key = key };
            int to = before;
            while (to > start && found[to - 1].Key > key)
                to--;
            if (to == before)
                continue;
            var inOrder = found.GetRange(before, found.Count - before);
            found.RemoveRange(before, inOrder.Count);
            found.InsertRange(to, inOrder);
        }
    }
}
