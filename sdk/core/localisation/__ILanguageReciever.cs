namespace Vantor.SDK;

/// <summary>Shows texts, and hears of another language while it is listed in <see cref="LanguageReciever"/>.</summary>
public interface __ILanguageReciever
{
    void ChangedLanguage(LanguageCode _code);
}
