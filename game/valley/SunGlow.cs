namespace Vantor.Game;

/// <summary>
/// Warm light from the upper left and cool shade in the corners, over the whole view. It is a mesh with coloured vertices, because software
/// drawing takes twice as long for a picture of this size.
/// </summary>
public sealed class SunGlow : UiPainter
{
    const int Columns = 12, Rows = 8;

    static readonly Vector2 sunAt = new(0.2f, 1), middle = new(0.48f, 0.55f);

    [Stored, Description("the light where it is strongest")]
    Color sun;

    [Stored, Description("the shade in the corners")]
    Color shade;

    protected override void OnPopulateMesh(VertexBuffer mesh)
    {
        var rect = Area.Rect;
        for (var y = 0; y <= Rows; y++)
            for (var x = 0; x <= Columns; x++)
            {
                var share = new Vector2((float)x / Columns, (float)y / Rows);
                mesh.AddVertex(new(rect.Min + share * rect.Size, 0), ColorAt(share), default);
            }
        for (var y = 0; y < Rows; y++)
            for (var x = 0; x < Columns; x++)
            {
                int below = y * (Columns + 1) + x, above = below + Columns + 1;
                AddUnlessClear(mesh, below, above, above + 1);
                AddUnlessClear(mesh, below, above + 1, below + 1);
            }
    }

    static void AddUnlessClear(VertexBuffer mesh, int a, int b, int c)
    {
        if (mesh.Get(a).Color.A + mesh.Get(b).Color.A + mesh.Get(c).Color.A > 3)
            mesh.AddTriangle(a, b, c);
    }

    Color ColorAt(Vector2 share)
    {
        var light = sun.A * Math.Clamp(1 - Vector2.Distance(share, sunAt) / 0.75f, 0, 1);
        var dark = shade.A * Math.Clamp((Vector2.Distance(share, middle) - 0.41f) / 0.27f, 0, 1) * (1 - light);
        return light + dark > 0 ? Color.Lerp(shade, sun, light / (light + dark)).WithAlpha((light + dark) * Color.A) : Color.Clear;
    }
}
