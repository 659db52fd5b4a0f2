namespace Vantor.SDK;

/// <summary>A panel that its window can show and hide.</summary>
public interface IUIComponentPanel
{
    event Action OnShow;
    event Action OnHide;

    void ShowPanel();
    void HidePanel();
}
