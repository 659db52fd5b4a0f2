namespace Vantor.Game;

/// <summary>Shares a picture of the valley without the interface, and shows it to the player as a postcard.</summary>
public class PostcardButton : SceneComponent
{
    const string StatTag = "postcard";
    const float HideSeconds = 0.35f, CardSeconds = 2.6f;

    [Stored, Description("the template that shows the picture in a TextureImage")] SceneObject card;
    [Stored] StringLocale title = new("postcard_title"), greeting = new("postcard_greeting");
    [Stored, Description("the message when the postcard was saved; {0} is its folder")] StringLocale saved = new("postcard_saved");
    [Stored, Description("the message when it was not")] StringLocale failed = new("postcard_failed");
    [Stored, Sound, Description("the sound of taking the picture")] string shutter = "camera";

    bool isBusy;

    /// <summary>As the player knows it: a folder in his own is named from there.</summary>
    static string PictureFolderName
    {
        get
        {
            var fromHome = Path.GetRelativePath(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), AppFiles.PictureFolder);
            return fromHome.StartsWith("..", StringComparison.Ordinal) ? AppFiles.PictureFolder : fromHome;
        }
    }

    public void TakePicture()
    {
        // The routine runs on the scheduler, because hiding the interface switches this object off.
        if (isBusy)
            return;
        if (SceneObject.GetAbove<ButtonDrawer>() is var drawer && drawer != null)
            drawer.Open(false);
        Delay.Coroutine(Photograph());
    }

    protected override void WhenCreated() => NativeShareController.OnShared += OnShared;

    protected override void WhenDestroyed()
    {
        NativeShareController.OnShared -= OnShared;
        GUIManager.UIReset(this);
        if (isBusy)
            ShowPointer(true);
    }

    IEnumerator Photograph()
    {
        isBusy = true;
        GUIManager.UIHideAll(this);
        ShowPointer(false);
        yield return Yield.RealSeconds(HideSeconds);
        if (this == null)
            yield break;
        yield return Yield.FrameEnd;

        var picture = App.Screenshot();
        SaveAndShare(picture.EncodePng());
        ShowPointer(true);
        var shown = card.Clone(null, active: true);
        ShowCropped(shown.GetBelow<TextureImage>(), picture);
        Sound.Play(shutter);
        GUIManager.UIReset(this);
        yield return Yield.RealSeconds(CardSeconds);
        Destroy(shown);
        Destroy(picture);
        isBusy = false;
    }

    async void SaveAndShare(byte[] picture)
    {
        var file = Path.Combine(AppFiles.PictureFolder, $"{FrameTime.UtcNow.ToLocalTime():yyyy-MM-dd HH.mm.ss}.png");
        try
        {
            await AppFiles.WriteAsync(file, picture);
            NativeShareController.Share(title.Text, greeting.Text, null, file, StatTag, withSign: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e);
            OnShared(ShareResult.NotShared, "", StatTag);
        }
    }

    /// <summary>The pointer is a picture of the game, too.</summary>
    static void ShowPointer(bool isShown)
    {
        if (SceneObject.First<CustomCursor>() is var pointer && pointer != null)
            pointer.SceneObject.GetAbove<Canvas>().Enabled = isShown;
    }

    /// <summary>Fills the card's frame with the middle of the picture, whatever the shape of the window.</summary>
    static void ShowCropped(TextureImage frame, Texture picture)
    {
        var room = ((RectTransform)frame.Transform).Rect.Size;
        var share = room / new Vector2(picture.Width, picture.Height);
        share /= Math.Max(share.X, share.Y);
        frame.Texture = picture;
        frame.UVRect = new Rect((1 - share.X) / 2, (1 - share.Y) / 2, share.X, share.Y);
    }

    void OnShared(ShareResult result, string target, string statTag)
    {
        if (statTag == StatTag)
            Messages.Show(result == ShareResult.NotShared ? failed.Text : saved.Get(PictureFolderName), CardSeconds);
    }
}
