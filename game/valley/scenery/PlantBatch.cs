namespace Vantor.Game;

/// <summary>Draws many plants, or their shadows, as one painter. Those that stand lie in a narrow strip across the screen, which is sorted as a whole.</summary>
public sealed class PlantBatch : Painter
{
    /// <summary>The directions of the screen, in the world.</summary>
    public static readonly Vector3 Right = Vector3.Transform(Vector3.UnitX, Maths.FromEuler(30, 45, 0)), Up = Vector3.Transform(Vector3.UnitY, Maths.FromEuler(30, 45, 0));

    Plant[] plants;
    Sunlight sunlight;
    Bounds bounds;
    bool showsShadows;

    public override Bounds Bounds => bounds;

    public void Init(List<Plant> shown, Sunlight light, bool shadows)
    {
        shown.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        (plants, sunlight, showsShadows) = ([.. shown], light, shadows);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var plant in plants)
        {
            var box = (shadows ? plant.Shadow : plant.Picture).Bounds;
            var middle = new Vector3(plant.Place.X, 0, plant.Place.Y) + Up * (box.Center.Y * plant.Size);
            var reach = (Vector3.Abs(Right) * (box.Extents.X + MathF.Abs(box.Center.X)) + Vector3.Abs(Up) * box.Extents.Y) * plant.Size;
            (low, high) = (Vector3.Min(low, middle - reach), Vector3.Max(high, middle + reach));
        }
        bounds = Bounds.FromCorners(low, high);
    }

    protected override void Draw(DrawList list)
    {
        var wind = Sways.Wind;
        foreach (var plant in plants)
        {
            var light = sunlight[(int)MathF.Floor(plant.Place.X), (int)MathF.Floor(plant.Place.Y)];
            var size = plant.SizeIn(light);
            var sprite = showsShadows ? plant.Shadow : plant.Picture;
            if (size < 0.01f || sprite.Texture is not { } texture || !list.Use(texture, null))
                continue;
            // The sun does not change sides with a mirrored picture.
            var right = Right * (plant.IsMirrored && !showsShadows ? -size : size);
            var up = (showsShadows || plant.Planting.sway == 0 ? Up : Up + Right * plant.Lean(wind)) * size;
            var color = list.Shade(Sunlight.ColorOf(0.2f + 0.8f * light) with { A = showsShadows ? 1 : plant.Opacity });
            var foot = new Vector3(plant.Place.X, 0, plant.Place.Y);
            ReadOnlySpan<Vector2> points = sprite.Vertices, uv = sprite.UV;
            var room = list.Add(points.Length, sprite.Triangles);
            for (var i = 0; i < room.Length; i++)
                room[i] = new(foot + right * points[i].X + up * points[i].Y, color, uv[i]);
        }
    }
}
