namespace Vantor.Engine;

/// <summary>
/// Most sprites are drawn at less than half of their size, and then their mipmaps are all that a device reads. This class decides which sprites go
/// into half pages, and moves those to whole ones that are drawn larger, for example when the player zooms in.
/// </summary>
static class SpriteDetail
{
    /// <summary>So many pixels move in one drawing, so that zooming in stays smooth.</summary>
    const int MostPixelsAtOnce = 400_000;

    static int pixelsLeft;

    /// <summary>The view that is being filled. Null while the interface makes its meshes.</summary>
    public static DrawView? View { private get; set; }

    /// <summary>Whether sprites have outgrown their half pages, so that meshes that use them must be made anew.</summary>
    public static bool HasOutgrown { get; set; }

    /// <summary>Whether a sprite will probably be drawn small enough for a half page.</summary>
    public static bool StartsHalf(SpriteInfo sprite)
    {
        if (Drawing.Device is not { } device || sprite.Border != default)
            return false;
        return sprite.PixelsPerUnit >= device.MipmapsSufficeFrom * (View is { Camera: not null } view ? view.PixelsPerUnit : Canvas.DefaultPixelsPerUnit * Canvas.UsualScale);
    }

    public static void BeginDrawing() => pixelsLeft = MostPixelsAtOnce;

    /// <summary>Finds the sprites in a list that are drawn too large for the half pages in which they lie.</summary>
    public static void Check(DrawList list)
    {
        if (Drawing.Device is not { MipmapsSufficeFrom: < float.PositiveInfinity and var limit })
            return;
        var toClip = list.View.ToClip;
        Vector2 half = new Vector2(list.View.PixelSize.X, list.View.PixelSize.Y) / 2,
            x = new Vector2(toClip.M11, toClip.M12) * half, y = new Vector2(toClip.M21, toClip.M22) * half, z = new Vector2(toClip.M31, toClip.M32) * half;
        var vertices = list.Vertices;
        foreach (ref readonly var batch in list.Batches)
        {
            if (TextureMemory.FindHalfPage(batch.Texture) is not { } page)
                continue;
            var pixels = new Vector2(page.Width, page.Height) / limit;
            var indices = list.Indices.Slice(batch.FirstIndex, batch.IndexCount);
            for (int i = 0; i < indices.Length; i += 3)
            {
                ref readonly Vertex a = ref vertices[batch.BaseVertex + indices[i]], b = ref vertices[batch.BaseVertex + indices[i + 1]];
                if (IsSmall(a, b))
                    continue;
                ref readonly var c = ref vertices[batch.BaseVertex + indices[i + 2]];
                if (IsSmall(b, c))
                    continue;
                if (pixelsLeft > 0)
                {
                    int moved = page.Outgrow((a.UV + b.UV + c.UV) / 3);
                    if (moved == 0)
                        continue;
                    pixelsLeft -= moved;
                    HasOutgrown = true;
                }
                // The next drawing shows them whole, and takes those for which there was no time now.
                Drawing.Touch();
            }

            bool IsSmall(in Vertex from, in Vertex to)
            {
                var way = to.Position - from.Position;
                return (x * way.X + y * way.Y + z * way.Z).LengthSquared() <= ((to.UV - from.UV) * pixels).LengthSquared();
            }
        }
    }
}
