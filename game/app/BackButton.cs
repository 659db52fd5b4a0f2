namespace Vantor.Game;

/// <summary>A button that leads back to the window that its own window has replaced. It is hidden when there was none.</summary>
public class BackButton : SceneComponent
{
    WindowBase owner, backWindow;

    protected override void WhenCreated()
    {
        owner = SceneObject.GetAbove<WindowBase>(true);
        if (owner == null)
            return;
        SceneObject.Get<Button>().Clicks.Add(OnClicked);
        owner.OnThisOpened += TryShow;
    }

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(owner, null))
            owner.OnThisOpened -= TryShow;
    }

    void TryShow()
    {
        backWindow = GetBackWindow();
        SceneObject.SetActive(backWindow != null);
    }

    /// <summary>When the owner opens, the window that it replaces is still closing.</summary>
    WindowBase GetBackWindow() =>
        GUIManager.Instance.GetWindows<WindowBase>().Find(window => window is not EntityWindowBase && window != owner && window.SceneObject.ActiveSelf && window.isClosing);

    void OnClicked()
    {
        if (backWindow == null)
            return;
        backWindow.Open();
        owner.Close();
    }
}
