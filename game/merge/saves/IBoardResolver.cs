namespace Vantor.Game;

/// <summary>Decides what a board holds when it was saved under another version of the presets.</summary>
public interface IBoardResolver
{
    /// <summary>Returns the pieces that take a certain cell, and those that take any free one.</summary>
    (List<(IElement Element, Int2 Cell)> Placed, List<IElement> Loose) Resolve(List<(IElement Element, Int2 Cell)> save, List<(IElement Element, Int2 Cell)> preset);
}
