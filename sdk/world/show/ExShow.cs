namespace Vantor.SDK;

/// <summary>
/// "Where is it?": leads the player's eye to a thing of the world, until the next click. Called on any camera; the game's own does the work.
/// </summary>
public static partial class ExShow
{
    public delegate void OnShowObject(IPositionDefine target, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom);

    // Its own, so that what the show's owner permits stays as it is.
    static readonly object permissionOwner = new();

    /// <summary>Where the zoom goes back to; below 0 it stays.</summary>
    static float zoomBeforeShow = -1;

    /// <summary>What is shown now, or null.</summary>
    static Transform target;
    static object showOwner;
    static OnShowObject OnShowObjectEvent = ShowObjectDefault;

    /// <summary>Shows one of several: the nearest while the owner's arrow is there already, else the first.</summary>
    public static void ShowObject(this GameCamera _, object owner, IEnumerable<IObjectGetter> entity, bool showShop = false)
    {
        IObjectGetter chosen = null;
        if (OnShowObjectEvent == ShowObjectDefault && owner != null && FloatingGUI.DoesExists(owner))
            chosen = GameCamera.Instance.FindNearest(entity);
        else
            foreach (var first in entity)
            {
                chosen = first;
                break;
            }
        ShowObject(_, owner, chosen, showShop);
    }

    public static void ShowObject(this GameCamera _, object owner, IObjectGetter entity, bool showShop = false)
    {
        if (EngineObject.IsAlive(entity))
            ShowObject(_, owner, entity.GetGameObject());
    }

    /// <summary>Shows the nearest.</summary>
    public static void ShowObject(this GameCamera _, object owner, IEnumerable<SceneObject> objects) =>
        ShowObject(_, owner, GameCamera.Instance.FindNearest(objects));

    public static void ShowObject(this GameCamera _, object owner, SceneObject shown) => ShowObject(_, shown, owner, true, Vector3.Zero, true);

    public static void ShowObject(this GameCamera _, SceneObject trans, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom)
    {
        if (trans != null)
            ShowObject(_, trans.Transform, owner, showVignette, offset, needGetBackZoom);
    }

    public static void ShowObject(this GameCamera _, Transform trans, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom)
    {
        if (trans != null)
            ShowObject(_, new GOWrapper(trans), owner, showVignette, offset, needGetBackZoom);
    }

    public static void ShowObject(this GameCamera _, Vector3 position, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom) =>
        ShowObject(_, new PosWrapper(position), owner, showVignette, offset, needGetBackZoom);

    public static void ShowObject(this GameCamera _, IPositionDefine trans, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom) =>
        OnShowObjectEvent?.Invoke(trans, owner, showVignette, offset, needGetBackZoom);

    /// <summary>Shows things in another way from now on; null for the usual one.</summary>
    public static void OverrideShowObject(OnShowObject method) => OnShowObjectEvent = method ?? ShowObjectDefault;

    public static void ShowObjectDefault(IPositionDefine pos, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom)
    {
        var camera = GameCamera.Instance;
        owner ??= camera;
        var shown = pos is IObjectGetter getter ? getter.GetGameObject() : null;
        if (shown == null)
        {
            camera.Show(pos.Position);
            return;
        }
        // First of all, or it would take away what the new one shows.
        if (target != null)
            ClickTarget();
        showOwner = owner;
        target = shown.Transform;
        if (GUIManager.Instance != null)
            GUIManager.Instance.CloseAllWindows(true);
        if (FloatingGUI.GetTarget(owner) != target)
        {
            var arrowOffset = FloatingGUI.GetRelativeOffset(pos, offset.LengthSquared() < 1e-10f ? Vector3.UnitY : offset);
            if (shown.Get<IObjectGetter>() is { } followed)
                FloatingGUI.ArrowShow(owner, followed, arrowOffset);
            else
                FloatingGUI.ArrowShow(owner, target, arrowOffset);
        }
        FloatingGUI.SetVisible(owner, true);
        if (needGetBackZoom)
            zoomBeforeShow = camera.zoom;
        GameCamera.Allow(permissionOwner, GameCamera.Restrictions.None, [shown]);
        GameCamera.OnClick += OnPressAnywhere;
        GameCamera.OnStopFollow += ClickTarget;
        camera.Follow(target);
        if (shown.Get<HitShape>() is { } shape)
            camera.Zoom((shape.Bounds.Size.X + shape.Bounds.Size.Z) * 0.7f * 0.05f);
        else
            camera.Zoom(GameCamera.ZoomLevel.Close);
        if (showVignette)
            GUIVignette.Show(1);
    }

    static void OnPressAnywhere(bool clicksEnabled)
    {
        FloatingGUI.SetVisible(showOwner, false);
        if (clicksEnabled)
            ClickTarget();
    }

    /// <summary>Ends the show.</summary>
    static void ClickTarget()
    {
        GameCamera.OnStopFollow -= ClickTarget;
        GameCamera.OnClick -= OnPressAnywhere;
        GameCamera.Disallow(permissionOwner);
        if (zoomBeforeShow >= 0 && GameCamera.Instance != null)
            GameCamera.Instance.Zoom(zoomBeforeShow);
        zoomBeforeShow = -1;
        GUIVignette.Hide(1);
        FloatingGUI.Hide(showOwner);
        FloatingGUI.ClearVisible(showOwner);
        target = null;
    }
}
