namespace Vantor.SDK;

/// <summary>
/// A text with small inline pictures: "Costs 5 :coin:". Each known name is replaced by one character and laid out as usual, and the picture is then
/// drawn in place of its glyph. The names are in <see cref="EmojiData"/>.
/// </summary>
public class SpriteText : Text
{
    static readonly VertexBuffer emojiVh = new();
    static readonly List<(Emoji Emoji, Rect Place, Color32 Light)> pictures = [];

    // A clone has the text with the placeholder characters, so it needs to know what they stand for.
    [Stored, Description("filled by the text itself; it is stored so that clones keep it")] Dictionary<string, char> symbolsForTags = [];

    // These are cloned too. Each one draws all pictures of one texture.
    [Stored, Description("filled by the text itself; it is stored so that clones keep it")] List<MeshImage> emojiCanvasRenderers = [];

    /// <summary>What to show in place of which glyph.</summary>
    readonly Dictionary<int, Emoji> emojies = [];

    string prevTextValue = "";

    /// <summary>The getter returns placeholder characters in place of the names.</summary>
    public override string text
    {
        get => base.text;
        set => base.text = ReplaceNames(value ?? "");
    }

    /// <summary>Whether there is a picture in the text.</summary>
    public bool showEmoji
    {
        get
        {
            if (prevTextValue != text)
                FindPlaces();
            return emojies.Count > 0;
        }
    }

    /// <param name="picture">As it is written in a text, such as ":coin:".</param>
    public bool Shows(string picture) => symbolsForTags.ContainsKey(picture);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Texts from designer data are loaded without the setter being called.
        if (symbolsForTags.Count == 0)
            text = text;
    }

    protected override void WhenEnabled()
    {
        prevTextValue = "";
        base.WhenEnabled();
    }

    protected override void OnPopulateMesh(VertexBuffer mesh)
    {
        base.OnPopulateMesh(mesh);
        if (!showEmoji)
            return;
        foreach (var (place, emoji) in emojies)
            if (place * 4 <= mesh.Count - 4)
                Exchange(mesh, place * 4, emoji);
    }

    protected override void UpdateGeometry()
    {
        pictures.Clear();
        base.UpdateGeometry();
        var used = 0;
        for (; pictures.Count > 0; used++)
        {
            if (used == emojiCanvasRenderers.Count)
                emojiCanvasRenderers.Add(CreateEmojiCanvasRenderer());
            var texture = EmojiData.Instance.GetTexture(pictures[^1].Emoji);
            emojiVh.Clear();
            for (var i = pictures.Count - 1; i >= 0; i--)
                if (EmojiData.Instance.GetTexture(pictures[i].Emoji) == texture)
                {
                    AddPicture(pictures[i]);
                    pictures.RemoveAt(i);
                }
            emojiCanvasRenderers[used].Texture = texture;
            emojiCanvasRenderers[used].Show(emojiVh);
        }
        for (; used < emojiCanvasRenderers.Count; used++)
            emojiCanvasRenderers[used].Clear();
    }

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        foreach (var renderer in emojiCanvasRenderers)
            renderer.Material = Material;
    }

    string ReplaceNames(string value)
    {
        symbolsForTags.Clear();
        if (EmojiData.Instance == null)
            return value;
        foreach (var emoji in EmojiData.Instance.EmojiList)
            if (value.Contains(emoji.Name) && Array.Find(EmojiData.Instance.SpecialSymbols, symbol => !symbolsForTags.ContainsValue(symbol)) is var free and not '\0')
            {
                symbolsForTags.Add(emoji.Name, free);
                value = value.Replace(emoji.Name, free.ToString());
            }
        return value;
    }

    /// <summary>Every character except a space has a glyph.</summary>
    void FindPlaces()
    {
        prevTextValue = text;
        emojies.Clear();
        if (EmojiData.Instance == null)
            return;
        var glyphs = text.Replace(" ", "");
        foreach (var emoji in EmojiData.Instance.EmojiList)
        {
            var marker = symbolsForTags.TryGetValue(emoji.Name, out var symbol) ? symbol.ToString() : emoji.Name;
            for (var at = glyphs.IndexOf(marker, StringComparison.Ordinal); at >= 0; at = glyphs.IndexOf(marker, at + 1, StringComparison.Ordinal))
                emojies.TryAdd(at, emoji);
        }
    }

    /// <summary>Hides a glyph and puts a picture in its place.</summary>
    static void Exchange(VertexBuffer mesh, int first, Emoji emoji)
    {
        // From the upper left corner to the lower right one.
        Vertex from = mesh.Get(first), to = mesh.Get(first + 2);
        for (var i = first; i < first + 4; i++)
            mesh.Set(i, mesh.Get(i) with { Color = default });
        if (from.Position.Y > to.Position.Y)
            pictures.Add((emoji, Rect.FromCorners(from.Position.X, to.Position.Y, to.Position.X, from.Position.Y), new(255, 255, 255, from.Color.A)));
    }

    /// <summary>Adds a picture that is as high as the glyph and centred on it.</summary>
    static void AddPicture((Emoji Emoji, Rect Place, Color32 Light) picture)
    {
        var part = EmojiData.Instance.GetRect(picture.Emoji);
        var texture = EmojiData.Instance.GetTexture(picture.Emoji);
        var pixels = texture == null ? Vector2.One : new Vector2(texture.Width, texture.Height);
        var place = picture.Place.FitInRect(part.Size * pixels);
        emojiVh.AddQuad(place.Min, place.Max, picture.Light, part.Min, part.Max);
    }

    MeshImage CreateEmojiCanvasRenderer()
    {
        var made = new SceneObject("EmojiCanvas", typeof(MeshImage)).Get<MeshImage>();
        (made.CatchesPointer, made.Material) = (false, Material);
        // Its origin is the same as the text's.
        var place = (RectTransform)made.Transform;
        place.AnchorMin = place.AnchorMax = Area.Pivot;
        place.SizeDelta = Vector2.One;
        place.SetParent(Area, false);
        return made;
    }
}
