namespace Vantor.SDK;

/// <summary>A popup that announces received things one at a time.</summary>
public interface IItemDropInterface
{
    /// <param name="entry">A database entry, an item value or a labelled icon.</param>
    void Show(object entry);

    void Show(object source, Sprite icon, string label = null, string subLabel = null);
}
