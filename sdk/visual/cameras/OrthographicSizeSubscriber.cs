namespace Vantor.SDK;

/// <summary>Keeps a second camera at the size of the game's camera.</summary>
public class OrthographicSizeSubscriber : SceneComponent
{
    [Stored] Camera subCamera;

    protected override void WhenEnabled()
    {
        CopySize(0);
        GameCamera.OnZoom += CopySize;
    }

    protected override void WhenDisabled() => GameCamera.OnZoom -= CopySize;

    void CopySize(float zoom)
    {
        if (GameCamera.MainCamera != null)
            subCamera.Size = GameCamera.MainCamera.Size;
    }
}
