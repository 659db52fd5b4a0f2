namespace Vantor.Game;

/// <summary>Stands on a window and keeps parts of the main interface visible while that window is open.</summary>
public class ManualShowGUIPart : SceneComponent
{
    [Stored, UIPart, Description("used when the list of parts is empty")] string part;
    [Stored, UIPart] List<string> parts = [];

    WindowBase parent;

    string Key => "manual from " + ObjectName;

    protected override void WhenCreated()
    {
        if (parts.Count == 0)
            parts.Add(part);
        parent = SceneObject.Get<WindowBase>();
        parent.OnThisOpened += Show;
        parent.OnThisClosed += Release;
    }

    protected override void WhenDisabled() => Release();

    protected override void WhenDestroyed()
    {
        parent.OnThisOpened -= Show;
        parent.OnThisClosed -= Release;
    }

    void Show() => GUIManager.UIShow(Key, parts);

    void Release()
    {
        GUIManager.UIHide(Key, parts);
        GUIManager.UIReset(Key);
    }
}
