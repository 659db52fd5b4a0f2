namespace Vantor.SDK;

/// <summary>Keeps a text in the world in the current language.</summary>
public class TextMeshLocale : LanguageReciever
{
    [Stored] string _tag = "";

    // Null if the text has no placeholders.
    object[] data;
    WorldText _text;

    public string LocaleTag => _tag;

    /// <summary>The values may be formatted, as in {0:D2}.</summary>
    public void Localize(string pTag, params object[] data)
    {
        _tag = pTag;
        UpdateData(data);
    }

    public void UpdateData(params object[] data)
    {
        this.data = data;
        reWrite();
    }

    public override void ChangedLanguage(LanguageCode language) => reWrite();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        reWrite();
    }

    public void reWrite()
    {
        if (string.IsNullOrEmpty(_tag))
            return;
        if (_text == null)
            _text = SceneObject.GetBelow<WorldText>(true);
        if (_text != null)
            _text.text = data == null ? _tag.Localize() : Filled(_tag.Localize());
    }

    string Filled(string text)
    {
        try
        {
            return string.Format(text, data);
        }
        catch (FormatException)
        {
            // A translation with more placeholders than there are values is shown unformatted.
            return text;
        }
    }
}
