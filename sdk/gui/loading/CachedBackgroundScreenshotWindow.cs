namespace Vantor.SDK;

/// <summary>Shows the last picture of the world while a camera switcher has the world's camera switched off.</summary>
public class CachedBackgroundScreenshotWindow : WindowBase, IViewModel
{
    [Stored] ActiveCanvasCameraSwitcher cameraSwitcher;
    [Stored, Description("the layers in the picture, one bit each")] int renderOnly = -1;

    public BDSprite Rendered { get; } = new();

    public void BeforeChangedCamera(Camera oldCamera, Camera newCamera)
    {
        if (oldCamera == null || newCamera != cameraSwitcher.TargetCamera)
            return;
        ReleasePicture();
        var preCapture = oldCamera.LayerMask;
        oldCamera.LayerMask = renderOnly;
        Rendered.Value = CameraScreenshot.RenderAsSprite(oldCamera);
        oldCamera.LayerMask = preCapture;
    }

    public void Enable() => Open();

    public void Disable()
    {
        Close();
        ReleasePicture();
    }

    /// <summary>It stays out of the list of open windows, where it would lie on top and take the back key from the window in front of it.</summary>
    public override bool Open()
    {
        SceneObject.SetActive(true);
        return true;
    }

    protected override void WhenCreated()
    {
        GameCamera.OnBeforeChangedCamera += BeforeChangedCamera;
        cameraSwitcher.OnEnabled += Enable;
        cameraSwitcher.OnDisabled += Disable;
    }

    protected override void WhenDestroyed()
    {
        GameCamera.OnBeforeChangedCamera -= BeforeChangedCamera;
        cameraSwitcher.OnEnabled -= Enable;
        cameraSwitcher.OnDisabled -= Disable;
        ReleasePicture();
        base.WhenDestroyed();
    }

    void ReleasePicture()
    {
        var picture = Rendered.Value;
        if (picture == null)
            return;
        Rendered.Value = null;
        Destroy(picture.Texture);
        Destroy(picture);
    }
}
