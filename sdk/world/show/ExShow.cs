namespace Vantor.SDK;

/// <summary>
/// Points out a world object to the player until the next click. It can be called on any camera, and always uses the game's
/// camera.
/// </summary>
public static partial class ExShow
{
    public delegate void OnShowObject(IPositionDefine target, object owner, bool showVignette, Vector3 offset, bool needGetBackZoom);

    // A separate owner, so that the permissions of the show's owner are not changed.
    static readonly object permissionOwner = new();

    /// <summary>What is shown now, or null.</summary>
    static Transform target;

    /// <summary>The zoom to which the view returns when the show ends; negative for none.</summary>
    static float zoomBeforeShow = -1;
    static object showOwner;
    static OnShowObject OnShowObjectEvent = ShowObjectDefault;

    /// <summary>The object that is being shown, or null.</summary>
    public static SceneObject Shown => target == null ? null : target.SceneObject;

    /// <summary>Shows one of several objects: the nearest if the owner's arrow is already shown, or else the first.</summary>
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

    /// <summary>Replaces the method that shows objects. Null restores the default.</summary>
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
        // The previous show ends first, or it would remove what the new one shows.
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
        GameCamera.Allow(permissionOwner, GameCamera.Restrictions.None, [shown]);
        GameCamera.OnClick += OnPressAnywhere;
        GameCamera.OnStopFollow += ClickTarget;
        if (needGetBackZoom)
            zoomBeforeShow = camera.zoomTarget;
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
        if (zoomBeforeShow >= 0)
            GameCamera.Instance.Zoom(zoomBeforeShow);
        zoomBeforeShow = -1;
        GUIVignette.Hide(1);
        FloatingGUI.Hide(showOwner);
        FloatingGUI.ClearVisible(showOwner);
        target = null;
    }
}
