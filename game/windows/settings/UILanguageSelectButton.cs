/*
 * Shows a language's name and ticks it while that language is current. Init sets the language, and
 * ChangedLanguage updates the tick on every language change while the button is enabled. With
 * ShowAsCurrentLanguage it calls Init again with the new current language.
 */
namespace Vantor.Game;

/// <summary>Shows the name of one language, or of the current one, in a font that has its letters.</summary>
public class UILanguageSelectButton : GUIItem
{
    public Text Text;
    public Button Button;
    [MayBeLeftOut, Description("is shown while the language is the current one")] public SceneObject ActiveLanguageTick;
    [Description("always shows the current language")] public bool ShowAsCurrentLanguage;

    LanguageFontSwapper.OrignalState originalLook;
    LanguageCode? usedCode;

    public void Init(UILanguageSelect.LanguageInfo info)
    {
        Init();
        if (info == null)
            return;
        // Must come before ChangedLanguage, which can call Init again through SetCurrentLanguage.
        // The comparison with usedCode there ends the recursion.
        usedCode = info.Code;
        ChangedLanguage(Language.CurrentLanguage);
        if (!ShowAsCurrentLanguage)
            SwapFont(info.Code);
        Text.text = info.LocalName;
    }

    public void ChangedLanguage(LanguageCode code)
    {
        ActiveLanguageTick.SetActive(code == usedCode);
        if (ShowAsCurrentLanguage)
            SetCurrentLanguage(code);
    }

    /// <summary>Reads the current language itself and ignores the argument.</summary>
    public void SetCurrentLanguage(LanguageCode code)
    {
        var window = GUIManager.Instance == null ? null : GUIManager.Instance.GetWindow<UILanguageSelect>();
        if (window != null && Array.Find(window.LanguageNames, static info => info.Code == Language.CurrentLanguage) is { } current
            && current.Code != usedCode)
            Init(current);
    }

    protected override void WhenEnabled()
    {
        // This return skips the subscription. WhenDisabled may then remove a handler that was not
        // added, which does nothing.
        if (GUIManager.IsInitializing)
            return;
        ChangedLanguage(Language.CurrentLanguage);
        LanguageReciever.OnLanguageChanged += ChangedLanguage;
    }

    protected override void WhenDisabled() => LanguageReciever.OnLanguageChanged -= ChangedLanguage;

    void SwapFont(LanguageCode code)
    {
        // Taken once, before the first swap, so that it holds the look from the scene and not that
        // of an earlier language.
        originalLook ??= new LanguageFontSwapper.OrignalState(Text);
        // The revert comes first because a swap is found by the font it replaces. After an earlier
        // swap the text would have another font and might match nothing.
        originalLook.DoRevert();
        if (LanguageFontSwapperSettings.GetInfo(code) is { } info && Array.Find(info.Swaps, swap => swap.Source == Text.Font) is { } found)
            LanguageFontSwapper.Apply(found, Text);
    }
}
