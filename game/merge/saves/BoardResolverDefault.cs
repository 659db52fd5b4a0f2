namespace Vantor.Game;

/// <summary>Takes the new presets, and pours the player's unlocked and unwrapped pieces into the free cells.</summary>
public class BoardResolverDefault : IBoardResolver
{
    public (List<(IElement Element, Int2 Cell)> Placed, List<IElement> Loose) Resolve(
        List<(IElement Element, Int2 Cell)> save, List<(IElement Element, Int2 Cell)> preset) =>
        (preset, save.ConvertAll(static saved => saved.Element).FindAll(static element => element is { IsEnable: true } and not AbstractElementDecorator));
}
