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
    }

    IEnumerator Photograph()
    {
        isBusy = true;
        // The bubbles in the valley go with the interface.
        GUIManager.UIHideAll(this);
        yield return Yield.RealSeconds(HideSeconds);
        if (this == null)
            yield break;

        var picture = CameraScreenshot.Capture(GameCamera.Camera);
        var file = Path.Combine(AppFiles.PictureFolder, $"{FrameTime.UtcNow.ToLocalTime():yyyy-MM-dd HH.mm.ss}.png");
        NativeShareController.Share(title.Text, greeting.Text, picture, file, StatTag, withSign: true);
        var shown = card.Clone(null, active: true);
        ShowCropped(shown.GetBelow<TextureImage>(), picture);
        Sound.Play(shutter);
        GUIManager.UIReset(this);
        yield return Yield.RealSeconds(CardSeconds);
        Destroy(shown);
        Destroy(picture);
        isBusy = false;
    }

    /// <summary>Fills the card's frame with the middle of the picture, whatever the shape of the window.</summary>
    static void ShowCropped(TextureImage frame, Texture picture)
    {
        var shape = ((RectTransform)frame.Transform).Rect.Size / new Vector2(picture.Width, picture.Height);
        (frame.Texture, frame.UVRect) = (picture, new Rect(0, 0, 1, 1).FitInRect(shape));
    }

    void OnShared(ShareResult result, string target, string statTag)
    {
        // A folder within the player's own is named from there.
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify) + Path.DirectorySeparatorChar;
        if (statTag == StatTag)
            Messages.Show(result == ShareResult.NotShared ? failed.Text : saved.Get(AppFiles.PictureFolder.Replace(home, "")), CardSeconds);
    }
}
