namespace Vantor.SDK;

// Draws sprites without a scene object for each. Coordinates are pixels with y running downwards. Outside Repaint nothing is drawn.
public static partial class ExSprites
{
    static readonly Stack<(Material Material, Color Color)> materialStack = [];
    static DrawList target;
    static Matrix4x4 toWorld;

    /// <summary>Runs drawing code from the Draw method of a <see cref="DrawUnit"/>. The matrix takes its pixels into the world.</summary>
    public static void Repaint(DrawList list, in Matrix4x4 pixelsToWorld, Action draw)
    {
        (target, toWorld) = (list, pixelsToWorld);
        try
        {
            draw();
        }
        finally
        {
            target = null;
            materialStack.Clear();
        }
    }

    /// <summary>Draws with this material and colour until <see cref="EndMaterial"/>. Materials have one pass here.</summary>
    public static void BeginMaterial(Material _material, Color _color, int _pass = -1)
    {
        if (target != null)
            materialStack.Push((_material, _color));
    }

    public static void BeginMaterial(Material _material) => BeginMaterial(_material, Color.White);

    public static void EndMaterial() => materialStack.TryPop(out _);

    public static void Draw(this Sprite _spriteIndex, float x, float y, float image_xscale, float image_yscale, bool _clip = false) =>
        _spriteIndex.Draw(new Vector2(x, y), new Vector2(image_xscale, image_yscale), _clip);

    public static void Draw(this Sprite _spriteIndex, Vector2 _position, Vector2 _scale, bool _clip = false)
    {
        _spriteIndex.GetSpriteRect(_position, _scale, out var rect, out var uvs);
        _spriteIndex.Draw(rect, uvs, _clip);
    }

    public static void Draw(this Sprite _spriteIndex, Rect _rect, bool _trimTransparency = true, ExRect.ScaleMode _scaleMode = ExRect.ScaleMode.FitInParent,
        bool _clip = false)
    {
        _spriteIndex.GetSpriteRect(_rect, out var rect, out var uvs, _trimTransparency, _scaleMode);
        _spriteIndex.Draw(rect, uvs, _clip);
    }

    /// <param name="_clip">Whether the clip rectangle of the draw list applies.</param>
    public static void Draw(this Sprite _spriteIndex, Rect _rect, Rect _uvs, bool _clip = false)
    {
        if (target == null || _spriteIndex == null)
            return;
        var clip = target.Clip;
        target.Clip = _clip ? clip : null;
        DrawQuad(_spriteIndex.Texture, _rect, _uvs);
        target.Clip = clip;
    }

    /// <summary>Draws the part of the sprite that lies inside the culling rectangle; returns whether anything was cut off.</summary>
    public static bool DrawSpriteCulled(this Sprite _sprite, Rect _spriteRect, Rect _uvs, Rect _cullRect, bool _clip = false)
    {
        if (target == null)
            return false;
        var before = Vector2.Max(_cullRect.Min - _spriteRect.Min, Vector2.Zero) / _spriteRect.Size;
        var after = Vector2.Max(_spriteRect.Max - _cullRect.Max, Vector2.Zero) / _spriteRect.Size;
        var kept = Vector2.One - before - after;
        // Texture coordinates run upwards, so their vertical cuts are exchanged.
        if (kept.X > 0 && kept.Y > 0)
            _sprite.Draw(new Rect(_spriteRect.Position + _spriteRect.Size * before, _spriteRect.Size * kept),
                new Rect(_uvs.Position + _uvs.Size * new Vector2(before.X, after.Y), _uvs.Size * kept), _clip);
        return kept != Vector2.One;
    }

    /// <summary>Draws the lines around so many columns and rows, one pixel wide.</summary>
    public static void DrawGrid(Rect _rect, Int2 _gridSize)
    {
        if (target == null)
            return;
        for (var n = _gridSize.X; n >= 0; n--)
            DrawQuad(Texture.White, new(_rect.X + _rect.Width / Math.Max(_gridSize.X, 1) * n, _rect.Y, 1, _rect.Height), new(0, 0, 1, 1));
        for (var n = _gridSize.Y; n >= 0; n--)
            DrawQuad(Texture.White, new(_rect.X, _rect.Y + _rect.Height / Math.Max(_gridSize.Y, 1) * n, _rect.Width, 1), new(0, 0, 1, 1));
    }

    /// <summary>Draws nothing.</summary>
    public static void DrawOutline(Rect _rect, float _dotSize = 8) { }

    static void DrawQuad(Texture texture, Rect rect, Rect uvs)
    {
        var (material, color) = materialStack.TryPeek(out var top) ? top : (null, Color.White);
        if (!target.Use(texture, material))
            return;
        var shade = target.Shade(color);
        var corners = target.AddQuads(1);
        corners[0] = Corner(rect.XMin, rect.YMax, uvs.XMin, uvs.YMin);
        corners[1] = Corner(rect.XMin, rect.YMin, uvs.XMin, uvs.YMax);
        corners[2] = Corner(rect.XMax, rect.YMin, uvs.XMax, uvs.YMax);
        corners[3] = Corner(rect.XMax, rect.YMax, uvs.XMax, uvs.YMin);

        Vertex Corner(float x, float y, float u, float v) => new(Vector3.Transform(new Vector3(x, y, 0), toWorld), shade, new(u, v));
    }
}
