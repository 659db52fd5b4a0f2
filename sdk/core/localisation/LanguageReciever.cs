namespace Vantor.SDK;

/// <summary>Base of components that show texts: while enabled they hear of another language.</summary>
public abstract class LanguageReciever : SceneComponent
{
    static readonly List<LanguageReciever> Existing = [];

    /// <summary>Raised after all components show the new language.</summary>
    public static event Action<LanguageCode> OnLanguageChanged;

    public static void OnChangedLanguage(LanguageCode _code)
    {
        foreach (var reciever in Existing.ToArray())
            if (reciever != null)
                reciever.ChangedLanguage(_code);
        OnLanguageChanged?.Invoke(_code);
    }

    public abstract void ChangedLanguage(LanguageCode _code);

    protected override void WhenEnabled() => Existing.Add(this);

    protected override void WhenDisabled() => Existing.Remove(this);
}
