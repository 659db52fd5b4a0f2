namespace Vantor.SDK;

/// <summary>True while a window of a class is open. Without a class, any window that is not secondary counts.</summary>
public class ConditionWindowOpened : Condition
{
    [TypeSerialisedFilter(typeof(WindowBase))] public TypeSerialized Type = new();

    protected override void OnInit()
    {
        GUIManager.OnWindowOpened += Changed;
        GUIManager.OnWindowClosed += Changed;
        Evaluate();
    }

    protected override void OnDeInit()
    {
        GUIManager.OnWindowOpened -= Changed;
        GUIManager.OnWindowClosed -= Changed;
    }

    void Changed(WindowBase _window)
    {
        if (Type?.Type == null || Type.Type.IsInstanceOfType(_window))
            Evaluate();
    }

    void Evaluate() => IsTrue = Type?.Type != null
        ? GUIManager.IsWindowOpened(Type.Type)
        : WindowBase.Opened.Exists(static window => !window.Settings.IsSecondary());
}
