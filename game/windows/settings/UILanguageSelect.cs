namespace Vantor.Game;

/// <summary>Lists the languages, each under its own name. A press switches the language at once.</summary>
public class UILanguageSelect : WindowBase
{
    [Description("goes back to the settings; may be left out")] public Button BackButton;
    [Description("may be left out")] public Button CloseButton;
    [Description("a list of UILanguageSelectButton")] public GUIList Options;
    public LanguageInfo[] LanguageNames = [];

    bool isInit;

    public override void OnOpen() => Init();

    public void Init()
    {
        if (isInit)
            return;
        isInit = true;
        foreach (var language in LanguageNames)
        {
            var option = Options.GetItem<UILanguageSelectButton>();
            option.Init(language);
            option.Button.Clicks.Add(() => Language.SwitchLanguage(language.Code));
        }
    }

    protected override void WhenCreated()
    {
        if (BackButton != null)
            BackButton.Clicks.Add(static () => Open<UISettingsInterface>());
        if (CloseButton != null)
            CloseButton.Clicks.Add(Close);
    }

    public class LanguageInfo
    {
        public LanguageCode Code;
        [Description("the name of the language in that language")] public string LocalName = "";
    }
}
