namespace Vantor.Engine;

/// <summary>
/// The file NAME.atlas, which makes one atlas of all pictures in and below its folder. A folder without such a file gets its own atlas with the
/// default settings.
/// </summary>
sealed class AtlasSettings
{
    public const string Ending = ".atlas";

    [Description("the default pivot of its sprites, from 0 0 at the lower left to 1 1")]
    public Vector2 Pivot = new(0.5f);

    [Description("units of a picture in one unit of the world")]
    public float PixelsPerUnit = 100;

    [Description("pixels kept for each unit of a picture: more than 1 to stay sharp when enlarged")]
    public float Scale = 1;

    [Description("it is not loaded automatically; the code that draws its sprites must load it")]
    public bool IsLate;

    [Description("the settings of single sprites, by file name without the extension")]
    public Dictionary<string, SpriteSettings> Sprites = [];

    public static AtlasSettings Read(string path, ContentFiles files)
    {
        var settings = new AtlasSettings();
        if (files.TreeOfFile(path) is { Kind: DataKind.Map } tree)
            new DataReader(new DataScope()).ReadFields(settings, tree);
        return settings;
    }

    public float ScaleOf(string sprite) => Sprites.GetValueOrDefault(sprite)?.Scale ?? Scale;

    public bool IsRepeating(string sprite) => Sprites.GetValueOrDefault(sprite) is { Repeats: true };

    /// <summary>Describes the sprite of a picture that was rendered at the atlas's scale.</summary>
    public SpriteInfo Describe(string sprite, Int2 pixels)
    {
        var own = Sprites.GetValueOrDefault(sprite);
        float scale = ScaleOf(sprite);
        int frames = Math.Max(1, own?.Frames ?? 1);
        return new SpriteInfo(sprite, pixels, (own?.Pivot ?? Pivot) * new Vector2((float)pixels.X / frames, pixels.Y),
            (own?.PixelsPerUnit ?? PixelsPerUnit) * scale, (own?.Border ?? default) * scale, frames);
    }
}
