namespace Vantor.SDK.States;

/// <summary>Whether a secondary window is open.</summary>
public class OLC_OpenSecondaryUI : _OutLogicController
{
    public override void Init(StateMachine _logic)
    {
        GUIManager.OnWindowOpened += WindowOpened;
        GUIManager.OnWindowClosed += WindowClosed;
        base.Init(_logic);
    }

    public override void DeInit()
    {
        GUIManager.OnWindowOpened -= WindowOpened;
        GUIManager.OnWindowClosed -= WindowClosed;
        base.DeInit();
    }

    public bool IsSecondaryUIOpened() => WindowBase.Opened.Exists(IsSecondary);
    public bool NotSecondaryUIOpened() => !IsSecondaryUIOpened();

    static bool IsSecondary(WindowBase window) => window.Settings.HasFlag(WindowSettings.Secondary);

    void WindowOpened(WindowBase opened)
    {
        if (IsSecondary(opened))
            CallSMCheck();
    }

    void WindowClosed(WindowBase _)
    {
        if (!IsSecondaryUIOpened())
            CallSMCheck();
    }
}
