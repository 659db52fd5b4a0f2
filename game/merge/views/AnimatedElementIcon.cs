/*
 * Gives the piece's item to an animated cell on binding and clears the cell on release.
 */
namespace Vantor.Game;

/// <summary>Shows the animated picture of a piece whose item has one.</summary>
public class AnimatedElementIcon : UIBoardElementComponent
{
    [Stored] AnimatedItemPrefab viewPrefab;
    [Stored, Description("pieces that keep their still picture")] List<ElementData.Reference> blacklistedElements = [];

    protected override void OnInitialize()
    {
        // The list is checked against the piece's own data, while the item comes from the
        // unwrapped piece.
        if (viewPrefab != null && !blacklistedElements.Contains(Element.Data))
            viewPrefab.Init(Element.Unwrapped().Data.Item);
    }

    protected override void OnDeInitialize()
    {
        if (viewPrefab != null)
            viewPrefab.Dispose();
    }
}
