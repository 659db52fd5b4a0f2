namespace Vantor.SDK;

/// <summary>Opens the device's share sheet with a text and a picture, and reports the outcome with the caller's statistics tag.</summary>
public static class NativeShareController
{
    public delegate void SharedDelegate(ShareResult result, string shareTarget, string statTag);

    /// <summary>Raised when the sheet answers, or with <see cref="ShareResult.NotShared"/> when the picture could not be written.</summary>
    public static event SharedDelegate OnShared;

    static string UniqueImageName => $"shared_{Clocks.time}.png";

    public static void Share(string text, string statTag, bool withSign) => Share("", text, statTag, withSign);

    public static void Share(string title, string text, string statTag, bool withSign) => Open(title, text, null, null, null, statTag, withSign);

    public static void Share(string title, string text, List<string> hashtags, string statTag, bool withSign) =>
        Open(title, text, hashtags, null, null, statTag, withSign);

    public static void Share(string title, string text, Texture image, string statTag, bool withSign) =>
        Open(title, text, null, image, null, statTag, withSign);

    /// <summary>Keeps the picture in a file of the caller's.</summary>
    public static void Share(string title, string text, Texture image, string file, string statTag, bool withSign) =>
        Open(title, text, null, image, file, statTag, withSign);

    public static void Share(string title, string text, List<string> hashtags, Texture image, string statTag, bool withSign) =>
        Open(title, text, hashtags, image, null, statTag, withSign);

    public static void Share(string title, string text, List<string> hashtags, string imagePath, string statTag, bool withSign) =>
        Open(title, text, hashtags, null, imagePath, statTag, withSign);

    public static void TakeScreenshotAndShare(string title, string text, string statTag) => TakeScreenshotAndShare(title, text, null, statTag);

    /// <summary>Shares what the screen shows at the end of this frame, always with the signature line.</summary>
    public static void TakeScreenshotAndShare(string title, string text, List<string> hashtags, string statTag) =>
        Delay.Coroutine(ShareScreen(title, text, hashtags, statTag));

    static IEnumerator ShareScreen(string title, string text, List<string> hashtags, string statTag)
    {
        yield return Yield.FrameEnd;
        var screenshot = App.Screenshot();
        // Open has encoded the picture by the time it returns.
        Open(title, text, hashtags, screenshot, null, statTag, withSign: true);
        EngineObject.DestroyNow(screenshot);
    }

    static async void Open(string title, string text, List<string> hashtags, Texture image, string imagePath, string statTag, bool withSign)
    {
        if (NativeShareData.Instance == null)
            return;
        var message = Compose(text, hashtags, withSign);
        string file;
        try
        {
            file = image != null ? await Write(image, imagePath ?? Path.Combine(AppFiles.TempFolder, UniqueImageName))
                : !string.IsNullOrWhiteSpace(imagePath) ? imagePath
                : NativeShareData.ShareImage != null ? await Write(NativeShareData.ShareImage, Path.Combine(AppFiles.TempFolder, "shared_image.png"))
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e);
            OnShared?.Invoke(ShareResult.NotShared, "", statTag);
            return;
        }
        var (result, target) = await Services.Share.Share(title ?? "", message, file);
        OnShared?.Invoke(result, target, statTag);
    }

    static string Compose(string text, List<string> hashtags, bool withSign)
    {
        var message = new StringBuilder(text);
        foreach (var tag in (string[])[.. hashtags ?? [], .. NativeShareData.Hashtags])
            message.Append(" #").Append(tag);
        message.AppendLine().AppendLine();
        if (withSign)
            message.Append(NativeShareData.ShareLinkTitle.Get(NativeShareData.ShareLink));
        return message.ToString();
    }

    static async Task<string> Write(Texture image, string path)
    {
        await AppFiles.WriteAsync(path, image.EncodePng());
        return path;
    }
}
