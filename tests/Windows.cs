namespace Cloverfold.Tests;

static class Windows
{
    /// <summary>Saves a picture in each language. The window is opened anew, since prices and titles are written when it opens.</summary>
    public static void Look(string name, Action open)
    {
        foreach (var language in (LanguageCode[])(Play.PictureFolder == null ? [LanguageCode.EN] : [LanguageCode.RU, LanguageCode.EN]))
        {
            GUIManager.Instance.CloseAllWindows(true);
            Language.SwitchLanguage(language);
            Play.Wait(0.6f);
            open();
            Play.Wait(1);
            Play.Look($"{name}-{language}");
        }
    }

    /// <summary>Taps a video button and watches the video to its end.</summary>
    public static void WatchVideo(string button)
    {
        Play.WaitFor(button);
        Play.Tap(button);
        Play.WaitFor("Finish");
        Play.Tap("Finish");
        Play.Wait(1.5f);
    }
}
