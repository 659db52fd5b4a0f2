namespace Vantor.SDK;

/// <summary>The pictures that texts can show.</summary>
public class EmojiData : DataAssetInstance<EmojiData>
{
    [Description("has no effect")] public bool fromItemsDB;
    [Description("has no effect")] public string pathToTextures = "", pathToAtlas = "";

    [Stored, Description("sprites that are found by their own names, put into namePattern")]
    Sprite[] items = [];

    [Stored, Description("the texture that holds the emojis that have no sprite")]
    Texture emojiAtlas;

    [Stored] List<Emoji> emojisList = [];
    [Stored, Description("how a picture is written in a text; {0} is the sprite's name")] string namePattern = ":{0}:";

    [Stored, Description("characters that hold the places of pictures, and so must not be in texts. The font needs glyphs for them: a picture is as high as its glyph")]
    char[] specialSymbols = [];

    public List<Emoji> EmojiList => emojisList;
    public string NamePattern => namePattern;
    public char[] SpecialSymbols => specialSymbols;

    public Texture GetTexture(Emoji _emoji) => _emoji.useSprite ? _emoji.Sprite.Texture : emojiAtlas;

    public Rect GetRect(Emoji _emoji) => _emoji.useSprite ? _emoji.Sprite.UVs() : _emoji.Rect;

    protected override void WhenCreated()
    {
        foreach (var item in items)
            emojisList.Add(new(string.Format(namePattern, item.ObjectName), item));
    }
}
