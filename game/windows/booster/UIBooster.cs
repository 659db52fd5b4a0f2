namespace Vantor.Game;

/// <summary>Tells what a booster building does.</summary>
public class UIBooster : EntityWindowBase, ITargetedWindow
{
    [Stored, Description("the camera moves close to the building while the window is open")] bool autoZoomIn;
    [Stored] GameCamera.ZoomLevel autoZoomLevel;
    [Stored, Description("the earlier zoom returns when it closes")] bool autoZoomOut = true;
    [Stored, MayBeLeftOut] Text nameText;
    [Stored, Description("its cells are UIBoosterItems")] GUIList bonusList;
    [Stored, MayBeLeftOut, Description("its modes are named after the entity types")] ModeSwitcher entitySwitcher;

    CCBooster booster;
    float originalZoom;

    public List<EntityBase> GetTargets() => currentEntity == null ? [] : [currentEntity];

    public override bool Open(EntityBase entity)
    {
        // A tap on another booster turns the open window to that one.
        if (IsOpened && entity != currentEntity)
            Close();
        booster = entity == null ? null : entity.GetCustomComponent<CCBooster>();
        return base.Open(entity);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        if (autoZoomIn)
        {
            originalZoom = GameCamera.Instance.zoomTarget;
            GameCamera.Instance.Zoom(autoZoomLevel);
            GameCamera.Instance.Show(currentEntity.Position);
        }
        Refresh();
    }

    public override void OnClose()
    {
        if (autoZoomIn && autoZoomOut && GameCamera.Instance != null)
            GameCamera.Instance.Return(originalZoom);
    }

    public void Refresh()
    {
        var type = currentEntity.EntityData;
        nameText.text = (string.IsNullOrEmpty(type.Title) ? type.ObjectName : type.Title).Localize();
        entitySwitcher.ResetMode();
        entitySwitcher.SetMode(type.ObjectName);
        bonusList.Clear();
    }

    protected override bool TryOpen() => booster != null;
}
