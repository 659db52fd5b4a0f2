namespace Vantor.SDK;

/// <summary>
/// A text with small pictures in its lines: "Costs 5 :coin:". Known names become single characters, which the text lays out as usual; the
/// pictures are then drawn in place of their glyphs. <see cref="EmojiData"/> knows the names.
/// </summary>
public class SpriteText : Text
{
    static readonly VertexBuffer emojiVh = new();

    // A copy has the text with the characters, and must know what they stand for.
    [Stored] Dictionary<string, char> symbolsForTags = [];

    /// <summary>Which part of the texture to show in place of which glyph.</summary>
    readonly Dictionary<int, Rect> emojies = [];

    readonly Vertex[] tempVerts = new Vertex[4];
    string prevTextValue = "";

    // A copy has one, too.
    [Stored] MeshImage emojiCanvasRenderer;

    /// <summary>Read, it has the characters in place of the names.</summary>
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

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Designers' texts come without being set.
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
        emojiVh.Clear();
        if (!showEmoji)
            return;
        foreach (var (place, part) in emojies)
            if (place * 4 <= mesh.Count - 4)
                Exchange(mesh, place * 4, part);
    }

    protected override void UpdateGeometry()
    {
        emojiVh.Clear();
        base.UpdateGeometry();
        if (emojiVh.Count > 0 && emojiCanvasRenderer == null)
            CreateEmojiCanvasRenderer();
        if (emojiCanvasRenderer != null)
            emojiCanvasRenderer.Show(emojiVh);
    }

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        if (emojiCanvasRenderer != null)
            UpdateCanvasSettings();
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

    /// <summary>There is a glyph for each character but a space.</summary>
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
                emojies.TryAdd(at, EmojiData.Instance.GetRect(emoji));
        }
    }

    /// <summary>Hides a glyph, and puts a picture of its height in its middle.</summary>
    void Exchange(VertexBuffer mesh, int first, Rect part)
    {
        for (var i = 0; i < 4; i++)
        {
            tempVerts[i] = mesh.Get(first + i);
            mesh.Set(first + i, tempVerts[i] with { Color = default });
        }
        // From the upper left corner to the lower right one.
        Vector3 from = tempVerts[0].Position, to = tempVerts[2].Position;
        if (from.Y <= to.Y)
            return;
        var texture = EmojiData.Instance.GetTexture();
        var pixels = texture == null ? Vector2.One : new Vector2(texture.Width, texture.Height);
        var place = Rect.FromCorners(from.X, to.Y, to.X, from.Y).FitInRect(part.Size * pixels);
        var light = new Color32(255, 255, 255, tempVerts[0].Color.A);
        emojiVh.AddQuad(place.Min, place.Max, light, part.Min, part.Max);
    }

    void CreateEmojiCanvasRenderer()
    {
        emojiCanvasRenderer = new SceneObject("EmojiCanvas", typeof(MeshImage)).Get<MeshImage>();
        emojiCanvasRenderer.CatchesPointer = false;
        UpdateCanvasSettings();
        // Its zero is the text's.
        var place = (RectTransform)emojiCanvasRenderer.Transform;
        place.AnchorMin = place.AnchorMax = Area.Pivot;
        place.SizeDelta = Vector2.One;
        place.SetParent(Area, false);
    }

    void UpdateCanvasSettings() => (emojiCanvasRenderer.Material, emojiCanvasRenderer.Texture) = (Material, EmojiData.Instance.GetTexture());
}
