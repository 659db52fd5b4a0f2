namespace Vantor.SDK;

/// <summary>
/// Extends an image's outermost pixels far beyond a rectangle, so that a dark picture with a hole covers the whole window
/// wherever it is moved.
/// </summary>
public class Fill : MeshEffect
{
    const float MarginPerStep = 75;

    [Description("what to cover; by default the nearest canvas")]
    public RectTransform Border;

    public Image OwnerImage;

    [Description("how far the image may move before the mesh is rebuilt; the margin is many times as wide")]
    public float Borders = 100;

    Vector3 currentPos;

    protected override void WhenCreated() => currentPos = Transform.Position;

    protected override void EveryFrame()
    {
        var way = Vector3.Abs(Transform.Position - currentPos);
        if (way.X >= Borders || way.Y >= Borders)
            MarkOwner();
    }

    public override void ModifyMesh(VertexBuffer mesh)
    {
        if (OwnerImage == null || mesh.Count == 0)
            return;
        if (Border == null && OwnerImage.Canvas is { } canvas)
            Border = canvas.Area;
        if (Border == null)
            return;
        currentPos = Transform.Position;
        var inner = ((RectTransform)Transform).Rect;
        var middle = Border.ToLocal(currentPos);
        var shift = new Vector2(middle.X, middle.Y);
        var margin = new Vector2(MarginPerStep * Borders);
        Vector2 low = Border.Rect.Min - shift - margin, high = Border.Rect.Max - shift + margin;
        // The centres of the outermost pixels are used, because beyond them a neighbour in the atlas would bleed in.
        var uv = OwnerImage.Sprite != null ? OwnerImage.Sprite.UVs(new Vector2(0.5f)) : default;
        foreach (ref var vertex in mesh.Vertices)
            vertex.UV = Vector2.Clamp(vertex.UV, uv.Min, uv.Max);

        // Three columns and rows, of which the middle ones are the image.
        ReadOnlySpan<float> x = [Math.Min(low.X, inner.XMin), inner.XMin, inner.XMax, Math.Max(high.X, inner.XMax)];
        ReadOnlySpan<float> y = [Math.Min(low.Y, inner.YMin), inner.YMin, inner.YMax, Math.Max(high.Y, inner.YMax)];
        ReadOnlySpan<float> u = [uv.XMin, uv.XMin, uv.XMax, uv.XMax], v = [uv.YMin, uv.YMin, uv.YMax, uv.YMax];
        for (var column = 0; column < 3; column++)
            for (var row = 0; row < 3; row++)
                if ((column != 1 || row != 1) && x[column] < x[column + 1] && y[row] < y[row + 1])
                    mesh.AddQuad(new Vector2(x[column], y[row]), new(x[column + 1], y[row + 1]), OwnerImage.Color, new(u[column], v[row]), new(u[column + 1], v[row + 1]));
    }
}
