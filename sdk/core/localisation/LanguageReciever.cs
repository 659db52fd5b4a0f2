namespace Vantor.SDK;

/// <summary>Base class of components that show texts. While enabled, they are notified when the language changes.</summary>
public abstract class LanguageReciever : SceneComponent, __ILanguageReciever
{
    static readonly List<__ILanguageReciever> Existing = [];

    /// <summary>Raised after all components show the new language.</summary>
    public static event Action<LanguageCode> OnLanguageChanged;

    public static void OnChangedLanguage(LanguageCode _code)
    {
        // Exceptions are caught for each receiver, so that one failure does not leave half the screen in the old language.
        foreach (var reciever in Existing.ToArray())
            try
            {
                if (EngineObject.IsAlive(reciever))
                    reciever.ChangedLanguage(_code);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, reciever);
            }
        if (OnLanguageChanged.TryExecute(_code) is { } failures)
            EngineLog.Error(failures);
    }

    /// <summary>Registers a component that has another base class. Call it when the component is enabled.</summary>
    public static void Add(__ILanguageReciever _reciever) => Existing.Add(_reciever);

    public static void Remove(__ILanguageReciever _reciever) => Existing.Remove(_reciever);

    public abstract void ChangedLanguage(LanguageCode _code);

    protected override void WhenEnabled() => Add(this);

    protected override void WhenDisabled() => Remove(this);
}
