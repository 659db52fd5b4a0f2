namespace Vantor.SDK;

/// <summary>Takes screenshots of a camera's current view. The caller destroys them after use.</summary>
public static class CameraScreenshot
{
    /// <summary>Raised when a picture has been rendered. The picture is valid only during the call.</summary>
    public static event Action<RenderTarget> OnCameraTextureCaptured;

    public static Texture Capture(Camera camera) => TakeCopy(Render(camera));

    public static Sprite CaptureAsSprite(Camera camera) => MakeSprite(Capture(camera));

    /// <summary>A picture that is only shown. It stays on the graphics card, which is much quicker than reading it back.</summary>
    public static Sprite RenderAsSprite(Camera camera) => MakeSprite(Render(camera));

    public static void CameraCapture(Camera camera)
    {
        var target = MakeTarget(camera);
        try
        {
            camera.Render(target);
            OnCameraTextureCaptured?.Invoke(target);
        }
        finally
        {
            EngineObject.DestroyNow(target);
        }
    }

    /// <summary>The task is already complete on return, and holds any exception.</summary>
    public static Task<Texture> RequestScreenshotAsTexture(Camera camera)
    {
        Texture taken = null;
        void Take(RenderTarget target) => taken = target.Copy();
        OnCameraTextureCaptured += Take;
        try
        {
            CameraCapture(camera);
            return Task.FromResult(taken);
        }
        catch (Exception e)
        {
            return Task.FromException<Texture>(e);
        }
        finally
        {
            OnCameraTextureCaptured -= Take;
        }
    }

    /// <inheritdoc cref="RequestScreenshotAsTexture"/>
    public static async Task<Sprite> RequestScreenshotAsSprite(Camera camera) => MakeSprite(await RequestScreenshotAsTexture(camera));

    static RenderTarget MakeTarget(Camera camera) => new(camera.PixelWidth, camera.PixelHeight, Drawing.AntiAliasing is 2 or 4 or 8 ? Drawing.AntiAliasing : 1);

    static RenderTarget Render(Camera camera)
    {
        var target = MakeTarget(camera);
        try
        {
            camera.Render(target);
        }
        catch (Exception e)
        {
            EngineLog.Error("Cant properly render from camera" + e.StackTrace, camera);
        }
        return target;
    }

    static Texture TakeCopy(RenderTarget target)
    {
        var copy = target.Copy();
        EngineObject.DestroyNow(target);
        return copy;
    }

    static Sprite MakeSprite(Texture picture) => Sprite.Create(picture, new Rect(0, 0, picture.Width, picture.Height), new Vector2(0.5f), 100);
}
