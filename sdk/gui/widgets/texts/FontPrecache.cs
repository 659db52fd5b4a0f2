namespace Vantor.SDK;

/// <summary>Requests from the fonts, one character per frame, all characters that the texts below it may show.</summary>
public class FontPrecache : SceneComponent
{
    const string kPrecacheFontGlyphsString = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ"
        + "абвгдеёжзийклмнопрстуфхцчшщъыьэюяАБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ0123456789!@#$%^&*()-_+=~`[]{}|\\:;\"'<>,.?/ ";

    [Stored, Description("those of the texts below if none are stated")]
    CacheFont[] fontsUsed = [];

    /// <summary>A font in one size and style.</summary>
    public record CacheFont
    {
        public Font theFont;
        public int size;
        public FontStyle style;

        public CacheFont() { }

        public CacheFont(Text _text) : this(_text, _text.FontSize) { }

        public CacheFont(Text _text, int _size) => (theFont, size, style) = (_text.Font, _size, _text.Style);
    }

    protected override void WhenStarted()
    {
        if (fontsUsed.Length == 0)
            fontsUsed = Collect();
        StartCoroutine(Precache());
    }

    CacheFont[] Collect()
    {
        var found = new List<CacheFont>();
        foreach (var text in SceneObject.GetAllBelow<Text>(true))
            if (new CacheFont(text) is var used && !found.Contains(used))
                found.Add(used);
        found.Sort(static (a, b) => (string.Compare(a.theFont.ObjectName, b.theFont.ObjectName, StringComparison.CurrentCulture), a.style, a.size)
            .CompareTo((0, b.style, b.size)));
        return [.. found];
    }

    IEnumerator Precache()
    {
        var second = Yield.Seconds(1);
        foreach (var used in fontsUsed)
        {
            StartCoroutine(PrecacheFontGlyphs(used.theFont, used.size, used.style, kPrecacheFontGlyphsString));
            yield return second;
        }
    }

    static IEnumerator PrecacheFontGlyphs(Font font, int size, FontStyle style, string characters)
    {
        foreach (var character in characters)
        {
            font.Request(character.ToString(), size, style);
            yield return null;
        }
    }
}
