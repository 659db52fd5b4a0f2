namespace Vantor.Game;

/// <summary>Decides which pieces merge, and what they become.</summary>
public interface IRecipe
{
    /// <summary>The lowest level first.</summary>
    List<ElementData> Elements { get; }

    bool CanMerge(IElement elementLeft, IElement elementRight);

    /// <summary>Returns a new piece, or null when there is no next level.</summary>
    IElement Get(IElement elementLeft, IElement elementRight);

    bool ElementWasCreated(ElementData element);
}
