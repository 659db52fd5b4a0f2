using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>Writes the glyphs of one text into a mesh, on the pixel grid.</summary>
ref struct GlyphPen(VertexBuffer mesh, List<TextQuad> quads, float size, float pixels)
{
    static readonly List<(float Left, float Right, float Y, float Height, Color32 Color)> bars = [];

    readonly ushort pictureSize = GlyphAtlas.SizeFor(size * pixels);

    // Text units per glyph pixel. That is one screen pixel, unless the glyph is larger than the atlas allows.
    readonly float unit = size * pixels > GlyphAtlas.LargestSize ? size / GlyphAtlas.LargestSize : 1 / pixels;

    public readonly void AddEmpty(float x, float y)
    {
        for (int i = 0; i < 4; i++)
            mesh.AddVertex(new(new(x, y, 0), default, default));
        quads.Add(default);
    }

    public readonly void Add(in ShapedGlyph glyph, float x, float y, bool isSlanted, Color32 color)
    {
        x = (x + glyph.Offset.X * size) / unit;
        y = MathF.Round((y + glyph.Offset.Y * size) / unit);
        byte shift = GlyphAtlas.Split(x, pictureSize, out int column);
        var key = new GlyphKey(glyph.Face!.Id, glyph.Glyph, pictureSize, shift, isSlanted, 0);
        GlyphPicture picture = GlyphAtlas.Get(key);
        if (picture.Width == 0)
        {
            AddEmpty(x * unit, y * unit);
            return;
        }
        AddQuad(column + picture.Left, y + picture.Bottom, picture.Width, picture.Height, picture, color);
        quads.Add(new(key, picture));
    }

    /// <summary>Underlines a stretch of text. Adjacent stretches of one colour share a bar.</summary>
    public readonly void Underline(FontFace face, float x, float width, float y, Color32 color)
    {
        float thickness = MathF.Max(1, MathF.Round(face.LineThickness * size / unit));
        float bottom = MathF.Round(y / unit) - MathF.Round(face.LinePosition * size / unit + thickness / 2);
        if (bars.Count > 0 && bars[^1] is var last && last.Y == bottom && last.Color == color && MathF.Abs(last.Right - x / unit) < 0.01f)
            bars[^1] = last with { Right = (x + width) / unit };
        else
            bars.Add((x / unit, (x + width) / unit, bottom, thickness, color));
    }

    public readonly void AddBars()
    {
        foreach (var bar in bars)
        {
            if (!mesh.HasRoomFor(4))
                break;
            float left = MathF.Round(bar.Left), width = MathF.Max(1, MathF.Round(bar.Right) - left);
            var picture = new GlyphPicture(0, 0, (int)width, (int)bar.Height, GlyphAtlas.Solid, GlyphAtlas.Solid);
            AddQuad(left, bar.Y, width, bar.Height, picture, bar.Color);
            quads.Add(new(default, picture));
        }
        bars.Clear();
    }

    /// <summary>Writes the outline quad of a glyph from the glyph's own corners, which an effect may have moved.</summary>
    public static void SetRim(VertexBuffer mesh, int at, ReadOnlySpan<Vertex> own, in TextQuad quad, float rimPixels, Color32 color)
    {
        GlyphPicture plain = quad.Picture, rim;
        if (quad.IsBar)
        {
            int margin = Math.Max(1, (int)MathF.Round(rimPixels));
            rim = plain with { Left = -margin, Bottom = -margin, Width = plain.Width + 2 * margin, Height = plain.Height + 2 * margin };
        }
        else
            rim = GlyphAtlas.Get(quad.Key with { Rim = GlyphAtlas.RimFor(rimPixels, quad.Key) });
        if (rim.Width == 0)
            return;
        Vector3 right = (own[1].Position - own[0].Position) / plain.Width, up = (own[0].Position - own[3].Position) / plain.Height;
        Vector3 corner = own[3].Position + right * (rim.Left - plain.Left) + up * (rim.Bottom - plain.Bottom);
        (right, up) = (right * rim.Width, up * rim.Height);
        // The outline fades and hides together with its glyph.
        color = new(color.R, color.G, color.B, (byte)(color.A * own[0].Color.A / 255));
        mesh.Set(at, new(corner + up, color, new(rim.From.X, rim.To.Y)));
        mesh.Set(at + 1, new(corner + up + right, color, rim.To));
        mesh.Set(at + 2, new(corner + right, color, new(rim.To.X, rim.From.Y)));
        mesh.Set(at + 3, new(corner, color, rim.From));
    }

    readonly void AddQuad(float left, float bottom, float width, float height, in GlyphPicture picture, Color32 color)
    {
        (left, bottom, float right, float top) = (left * unit, bottom * unit, (left + width) * unit, (bottom + height) * unit);
        mesh.AddQuad([
            new(new(left, top, 0), color, new(picture.From.X, picture.To.Y)),
            new(new(right, top, 0), color, picture.To),
            new(new(right, bottom, 0), color, new(picture.To.X, picture.From.Y)),
            new(new(left, bottom, 0), color, picture.From),
        ]);
    }
}
