/*
 * Checks the search for the opaque part of a texture and the drawing of a clipped sprite in the
 * interface, where y runs down while texture coordinates run up.
 */
namespace Cloverfold.Tests;

public class TextureTrimTests
{
    [PlayTest]
    public void The_opaque_part_of_a_texture_is_found_from_outside_and_from_inside()
    {
        var texture = Texture.Create(10, 10);
        var block = new Color32[4 * 3];
        // An alpha of 1 is the smallest that is not fully transparent, and it must already count
        // as opaque.
        Array.Fill(block, new Color32(0, 0, 0, 1));
        texture.SetPixels(new RectInt(3, 5, 4, 3), block);

        Assert.Equal(new Rect(3, 5, 4, 3), texture.FindTrimRect());
        // Counted from the other edge, the block begins at 10 - 5 - 3 = 2.
        Assert.Equal(new Rect(3, 2, 4, 3), texture.FindTrimRect(_flip: true));
        // The search starts from a single pixel inside the block and grows to its edges.
        Assert.Equal(new Rect(3, 5, 4, 3), texture.ExpandToTrimRect(new Rect(4, 6, 1, 1)));
    }

    [PlayTest]
    public void A_culled_sprite_shows_the_matching_part_of_its_texture()
    {
        var sprite = Sprite.Create(Texture.Create(8, 8), new Rect(0, 0, 8, 8), Vector2.Zero);
        Drawing.Device = new RecordingDevice();
        var list = new DrawList();
        var wasCut = false;
        ExSprites.Repaint(list, Matrix4x4.Identity, () => wasCut = sprite.DrawSpriteCulled(new(0, 0, 100, 100), new(0, 0, 1, 1), new(50, 0, 50, 25)));

        Assert.True(wasCut);
        // The clip keeps the right half and the top quarter: x 50 of 100 gives u 0.5, and y 25 of
        // 100 gives v 1 - 0.25 = 0.75.
        Assert.Equal((new Vector3(50, 25, 0), new Vector2(0.5f, 0.75f)), (list.Vertices[0].Position, list.Vertices[0].UV));
        Assert.Equal((new Vector3(100, 0, 0), Vector2.One), (list.Vertices[2].Position, list.Vertices[2].UV));
    }
}
