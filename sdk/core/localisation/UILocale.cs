namespace Vantor.SDK;

/// <summary>Keeps a text of the interface in the current language.</summary>
public class UILocale : LanguageReciever
{
    [Stored, Description("the localisation key")] string tag = "";

    [Stored, Description("begins with a capital. Only for texts without values, as the next one")]
    bool capital;

    [Stored, Description("all in capitals")]
    bool fullCapital;

    [Stored, Description("what stands at {0}, {1} and so on")]
    List<string> data = [];

    [Description("where it is shown; by default the first text on this object or below")]
    public Text Text;

    public string LocaleTag
    {
        get => tag;
        set
        {
            tag = value;
            Rewrite();
        }
    }

    public void Localize(string _tag, params IEnumerable<string> _data)
    {
        tag = _tag;
        UpdateData(_data);
    }

    public void UpdateData(params IEnumerable<string> _data)
    {
        data = [.. _data ?? []];
        Rewrite();
    }

    public void Refresh() => Rewrite();

    public override void ChangedLanguage(LanguageCode language) => Rewrite();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Rewrite();
    }

    public void Rewrite()
    {
        if (string.IsNullOrEmpty(tag))
            return;
        if (Text == null)
            Text = SceneObject.GetBelow<Text>(true);
        if (Text == null)
            return;
        Text.text = data.Count > 0 ? Language.Get(tag, data)
            : fullCapital ? tag.FullCapitalLocalize() : capital ? tag.CapitalLocalize() : tag.Localize();
    }
}
