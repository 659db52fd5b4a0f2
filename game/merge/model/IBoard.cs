namespace Vantor.Game;

/// <summary>A grid of pieces. The cell (0, 0) is at the upper left, and (-1, -1) means no cell.</summary>
public interface IBoard : IMergeCollection
{
    event Action<IElement> OnElementEnabled;

    /// <summary>The arguments are the piece, its old cell and its new cell.</summary>
    event Action<IElement, Int2, Int2> OnElementMoved;

    /// <summary>The argument is null when the selection was cleared.</summary>
    event Action<IElement> OnElementSelected;

    Int2 Size { get; }
    IElement SelectedElement { get; set; }
    int FreePositionsCount { get; }
    bool FreeSpace => FreePositionsCount > 0;

    IRecipe GetRecipe(ElementData data);

    /// <summary>Does nothing when the cell is taken or outside the grid.</summary>
    void Add(IElement element, Int2 position);

    void EnableElement(IElement element);
    bool Remove(Int2 position);
    bool Move(IElement element, Int2 to);

    /// <summary>Asks the views to return the piece to its cell.</summary>
    void Restore(IElement element);

    bool Swap(IElement element1, IElement element2);
    bool TryFindFreeCell(out Int2 position);
    bool IsFreeCell(Int2 position);
    Int2 GetItemPosition(IElement item);
    Int2 GetItemPosition(ElementData data);
    IElement GetItem(Int2 position);

    /// <summary>Whether a piece of this kind has ever been on the board.</summary>
    bool ElementWasCreated(ElementData data);
}
