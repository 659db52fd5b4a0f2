/*
 * Returns the given save list itself as the placed pieces, ignores the presets and leaves nothing
 * loose.
 */
namespace Vantor.Game;

/// <summary>Keeps the saved board.</summary>
public class BoardResolverOnlySave : IBoardResolver
{
    public (List<(IElement Element, Int2 Cell)> Placed, List<IElement> Loose) Resolve(
        List<(IElement Element, Int2 Cell)> save, List<(IElement Element, Int2 Cell)> preset) => (save, []);
}
