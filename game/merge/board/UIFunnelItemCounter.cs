/*
 * Writes the funnel's count into a text when shown and after each piece added or removed. Refresh
 * ignores its argument, so the first fill can pass null.
 */
namespace Vantor.Game;

/// <summary>Shows how many pieces wait in the funnel.</summary>
public class UIFunnelItemCounter : UISubMergeElement
{
    public Text ItemsCount;

    protected override void OnShow()
    {
        Funnel.OnElementAdded += Refresh;
        Funnel.OnElementRemoved += Refresh;
        Refresh(null);
    }

    protected override void OnHide()
    {
        Funnel.OnElementAdded -= Refresh;
        Funnel.OnElementRemoved -= Refresh;
    }

    void Refresh(IElement changed) => ItemsCount.text = $"{Funnel.Count}";
}
