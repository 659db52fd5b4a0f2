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

    /// <summary>Describes each text of a window that is shown as its key, or does not fit its rectangle.</summary>
    public static IEnumerable<string> FindTextFaults(SceneObject window)
    {
        const float Tolerance = 6;
        foreach (var label in window.GetAllBelow<Text>())
        {
            var (room, letters) = (((RectTransform)label.Transform).Rect, label.LettersRect);
            var place = $"{window.ObjectName}/../{label.Transform.Parent.ObjectName}/{label.ObjectName}";
            if (label.text.Contains("#!#"))
                yield return $"{place} shows the key '{label.text}'";
            else if (room.Height > 0 && (letters.Height > room.Height + Tolerance || (label.OverflowX == OverflowX.Wrap && letters.Width > room.Width + Tolerance)))
                yield return $"{place} is too small for '{label.text}'";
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
