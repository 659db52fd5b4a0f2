namespace Vantor.SDK;

/// <summary>A localisation key that reads as its text in the current language. Designers write only the key.</summary>
public class StringLocale : IMadeFromText
{
    [Stored] string tag = "";

    public StringLocale() { }

    public StringLocale(string _tag) => tag = _tag;

    public string Tag { get => tag; set => tag = value; }

    /// <summary>The getter returns the text, and the setter sets the key.</summary>
    public string Text { get => tag == null ? null : tag.Localize(); set => tag = value; }

    public string Get(params IReadOnlyList<string> _data) => Language.Get(tag, _data);

    public string Get(IEnumerable<string> _data) => Language.Get(tag, new List<string>(_data));

    public override string ToString() => Text;

    public static implicit operator string(StringLocale _locale) => _locale?.Text;

    public static implicit operator StringLocale(string _tag) => new(_tag);

    void IMadeFromText.MakeFromText(string text) => tag = text;
}
