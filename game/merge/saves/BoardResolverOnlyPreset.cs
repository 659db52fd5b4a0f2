/*
 * Returns the given preset list itself as the placed pieces, ignores the save and leaves nothing
 * loose.
 */
namespace Vantor.Game;

/// <summary>Starts the board anew.</summary>
public class BoardResolverOnlyPreset : IBoardResolver
{
    public (List<(IElement Element, Int2 Cell)> Placed, List<IElement> Loose) Resolve(
        List<(IElement Element, Int2 Cell)> save, List<(IElement Element, Int2 Cell)> preset) => (preset, []);
}
