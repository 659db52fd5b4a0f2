namespace Vantor.SDK;

/// <summary>Short forms of <see cref="Language.Get"/>.</summary>
public static class ExLocalization
{
    public static string Localize(this string _tag) => Language.Get(_tag);

    /// <summary>Returns the localised text with its first letter in upper case.</summary>
    public static string CapitalLocalize(this string _tag) =>
        Localize(_tag) is { Length: > 0 } text ? char.ToUpper(text[0]) + text[1..] : "";

    /// <summary>Returns the localised text in upper case.</summary>
    public static string FullCapitalLocalize(this string _tag) => Localize(_tag).ToUpper();

    public static string GetLanguageLabel(this LanguageCode _languageCode) => _languageCode switch
    {
        LanguageCode.ZH => "S",
        LanguageCode.TW => "T",
        _ => _languageCode.ToString(),
    };
}
