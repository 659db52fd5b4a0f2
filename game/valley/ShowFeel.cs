namespace Vantor.Game;

/// <summary>
/// Leaves the player his zoom when something is shown. From afar the arrow is enough, and the view need not go back afterwards. Only whoever has come so
/// near that he may not see all of it, with its bubbles, is taken back a little.
/// </summary>
public sealed class ShowFeel : SceneComponent
{
    /// <summary>The zoom that a unit of height needs.</summary>
    const float ZoomPerHeight = 0.07f;

    /// <summary>The arrow's tip lies on the roof. Above that, it would seem to point at what stands behind.</summary>
    static readonly Vector3 roof = new(0, 0.6f, 0);

    protected override void WhenEnabled() => ExShow.OverrideShowObject(Show);

    protected override void WhenDisabled() => ExShow.OverrideShowObject(null);

    static void Show(IPositionDefine target, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom)
    {
        var (camera, shown) = (GameCamera.Instance, target is IObjectGetter getter ? getter.GetGameObject() : null);
        // A window that closes gives back the zoom that it found.
        if (shown != null)
            GUIManager.Instance.CloseAllWindows(true);
        var zoom = needGetBackZoom ? camera.zoomTarget : 0;
        ExShow.ShowObjectDefault(target, owner, showVignette, offset == Vector3.Zero ? roof : offset, false);
        if (shown == null)
            return;
        FloatingGUI.TryGetSize(shown, out _, out var size);
        var whole = MathF.Min(MathF.Max(camera.zoomTarget, size.Y * ZoomPerHeight), camera.DefaultZoom);
        camera.Zoom(MathF.Max(zoom, whole));
    }
}
