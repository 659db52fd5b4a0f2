namespace Vantor.Engine;

/// <summary>What a picture file does not say about its sprite. Lengths are in the picture's own units, so they hold at any scale.</summary>
sealed class SpriteSettings
{
    [Description("the parts that do not stretch: left, bottom, right and top, in units of the picture")]
    public Vector4 Border;

    [Description("the point that lies on the object's position, from 0 0 at the lower left to 1 1")]
    public Vector2? Pivot;

    [Description("units of the picture in one unit of the world")]
    public float? PixelsPerUnit;

    [Description("pixels kept for each unit of the picture")]
    public float? Scale;

    [Description("it is laid side by side with itself, and must not show where it meets")]
    public bool Repeats;

    [Description("the number of animation frames that lie side by side in it; the pivot applies to each frame")]
    public int Frames = 1;
}
