/*
 * Builds one button per entry of LanguageNames when the window first opens, and each button
 * switches to its own language. UILanguageSelectButton also searches LanguageNames for the current
 * language's name.
 */
namespace Vantor.Game;

/// <summary>Lists the languages, each under its own name. A press switches the language at once.</summary>
public class UILanguageSelect : WindowBase
{
    [MayBeLeftOut, Description("goes back to the settings")] public Button BackButton;
    [MayBeLeftOut] public Button CloseButton;
    [Description("a list of UILanguageSelectButton")] public GUIList Options;
    public LanguageInfo[] LanguageNames = [];

    bool isInit;

    public override void OnOpen() => Init();

    public void Init()
    {
        // Init runs on every opening. Without this check the list would grow by a full set of
        // buttons each time, and changes to LanguageNames after the first run are not picked up.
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
        BackButton.Clicks.Add(static () => Open<UISettingsInterface>());
        CloseButton.Clicks.Add(Close);
    }

    public class LanguageInfo
    {
        public LanguageCode Code;
        [Description("the name of the language in that language")] public string LocalName = "";
    }
}
