namespace Vantor.Game;

/// <summary>Keeps the saved board unless it is empty.</summary>
public class BoardResolverOnlySaveFixEmpty : IBoardResolver
{
    public (List<(IElement Element, Int2 Cell)> Placed, List<IElement> Loose) Resolve(
        List<(IElement Element, Int2 Cell)> save, List<(IElement Element, Int2 Cell)> preset) => (save.Count > 0 ? save : preset, []);
}
