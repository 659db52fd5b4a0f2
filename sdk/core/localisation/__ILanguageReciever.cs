namespace Vantor.SDK;

/// <summary>
/// A component that shows texts. It is notified of language changes while it is listed in <see cref="LanguageReciever"/>.
/// </summary>
public interface __ILanguageReciever
{
    void ChangedLanguage(LanguageCode _code);
}
