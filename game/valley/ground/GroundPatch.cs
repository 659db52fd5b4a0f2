namespace Vantor.Game;

/// <summary>One layer of a square of the ground. It builds its mesh when it is first seen, and shades it anew when the sunlight changes.</summary>
public sealed class GroundPatch : Painter
{
    /// <summary>In cells.</summary>
    public const int Size = 8;

    GroundLayer layer;
    Vertex[] vertices;
    Color[] colors;
    ushort[] triangles;
    int shadedFor = -1;

    public override Bounds Bounds => new(Transform.Position + new Vector3(Size / 2f, 0, Size / 2f), new(Size, 0, Size));

    public void Init(GroundLayer shown, int order)
    {
        layer = shown;
        SortLayer = SortLayers.Find("Ground")!.Value;
        SortOrder = order;
    }

    protected override void Draw(DrawList list)
    {
        if (vertices == null)
            Build();
        if (shadedFor != layer.Ground.Sunlight.VersionAt(Transform.Position.xz()))
            Shade();
        if (triangles.Length > 0 && list.Use(null, layer.Material))
            vertices.CopyTo(list.Add(vertices.Length, triangles));
    }

    void Build()
    {
        var steps = Size * layer.StepsPerCell;
        var corner = Transform.Position.xz();
        var numbers = new Dictionary<Int2, ushort>();
        var corners = new List<ushort>();
        // Each square is cut along the diagonal that is shorter on the screen, because software drawing pays for the length of edges.
        for (var x = 0; x < steps; x++)
            for (var z = 0; z < steps; z++)
                if (layer.Covers(corner + new Vector2(x + 0.5f, z + 0.5f) / layer.StepsPerCell))
                    corners.AddRange([Number(x, z), Number(x, z + 1), Number(x + 1, z + 1), Number(x + 1, z + 1), Number(x + 1, z), Number(x, z)]);
        (triangles, vertices, colors) = ([.. corners], new Vertex[numbers.Count], new Color[numbers.Count]);
        foreach (var (step, number) in numbers)
        {
            var place = corner + new Vector2(step.X, step.Y) / layer.StepsPerCell;
            vertices[number] = new(new(place.X, 0, place.Y), default, new Vector2(place.X - place.Y, place.X + place.Y) / layer.Period);
            colors[number] = layer.ColorAt(place);
        }

        ushort Number(int x, int z)
        {
            numbers.TryAdd(new(x, z), (ushort)numbers.Count);
            return numbers[new(x, z)];
        }
    }

    void Shade()
    {
        var sunlight = layer.Ground.Sunlight;
        shadedFor = sunlight.VersionAt(Transform.Position.xz());
        for (var i = 0; i < vertices.Length; i++)
            vertices[i].Color = layer.Shade(colors[i], sunlight.At(vertices[i].Position.xz()));
    }
}
