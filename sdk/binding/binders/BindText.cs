namespace Vantor.SDK;

/// <summary>
/// Writes a text. The value is a key of the language tables unless <see cref="isLocaleTag"/> says otherwise:
/// `BindText: { owner: FriendView, key: Name, isLocaleTag: Disabled }`.
/// </summary>
public class BindText : BindLabel<string, Text>, __ILanguageReciever
{
    [Stored, Description("whether the value, the pattern or both are localisation keys")] protected LocaleMode isLocaleTag = LocaleMode.LocaleTag;

    [Stored, Description("what stands around {0}, or the key of that text")]
    protected string pattern = "";

    public enum LocaleMode
    {
        /// <summary>The value is shown as it is, within the pattern.</summary>
        Disabled,

        /// <summary>The value is a key.</summary>
        LocaleTag,

        /// <summary>The pattern is a key; the value fills its text.</summary>
        LocaleParameter,

        /// <summary>Both are keys; the text of the value fills that of the pattern.</summary>
        LocaleLocalizedParameter,
    }

    public string Pattern
    {
        get => pattern;
        set => pattern = value;
    }

    /// <summary>The localisation key of the pattern. Setting it redraws at once.</summary>
    public string LocaleTag
    {
        get => pattern;
        set
        {
            pattern = value;
            if (target != null)
                Render();
        }
    }

    public bool NeedLocaleTag => isLocaleTag is LocaleMode.LocaleParameter or LocaleMode.LocaleLocalizedParameter;

    void __ILanguageReciever.ChangedLanguage(LanguageCode _code)
    {
        if (isLocaleTag != LocaleMode.Disabled)
            TryRender(true);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        LanguageReciever.Add(this);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        LanguageReciever.Remove(this);
    }

    protected override void Render() => target.text = GetText();

    protected string GetText()
    {
        var tag = Value;
        return isLocaleTag switch
        {
            LocaleMode.Disabled when !string.IsNullOrEmpty(pattern) => string.Format(pattern, tag),
            LocaleMode.LocaleTag => tag.Localize(),
            LocaleMode.LocaleParameter => Language.Get(pattern, tag),
            LocaleMode.LocaleLocalizedParameter => Language.Get(pattern, tag.Localize()),
            _ => tag,
        };
    }
}
