namespace Vantor.SDK.States;

/// <summary>Whether one window is the only one that is open.</summary>
public class OLC_OpenAloneUI : _OutLogicController
{
    public WindowBase wnd;

    public override void Init(StateMachine _logic)
    {
        GUIManager.OnWindowOpened += WindowsChanged;
        GUIManager.OnWindowClosed += WindowsChanged;
        base.Init(_logic);
    }

    public override void DeInit()
    {
        GUIManager.OnWindowOpened -= WindowsChanged;
        GUIManager.OnWindowClosed -= WindowsChanged;
        base.DeInit();
    }

    public bool IsAloneOpened() => WindowBase.Opened.Count == 1 && WindowBase.Opened[0] == wnd;
    public bool NotAloneOpened() => !IsAloneOpened();

    void WindowsChanged(WindowBase _) => CallSMCheck();
}
