/*
 * Keeps the pieces in a two-dimensional array, where null means a free cell, and reports changes
 * through events. Initialization sets the context, builds the array and places the presets, so it
 * has to run before other pieces are added. Every way in ends in Add with a cell, which activates
 * the piece, and every way out ends in Remove with a cell, which deactivates it. Move and Swap
 * only rewrite cells, so the pieces stay active and Count does not change.
 */
namespace Vantor.Game;

/// <summary>The grid of a merge board. A piece is active from the moment that it gets a cell until it leaves the board.</summary>
public partial class Board : IBoard
{
    public static readonly Int2 NoCell = new(-1, -1);

    [Stored, Description("columns and rows")] Int2 size;
    [Stored, Description("what a new board starts with")] PresetElement[] presetElements = [];
    [Stored, Description("a saved board of another version goes through a resolver")] int currentBoardPresetVersion;
    [Stored, Description("the resolver of each version; without one the saved board stays as it is")] BoardUniqueResolvers[] uniqueResolvers = [];
    [Stored] List<MergeRecipeData> recipes = [];

    /// <summary>
    /// Kinds that have been placed at some time. Remove and Clear leave it alone, so
    /// ElementWasCreated stays true after the last piece of a kind is gone.
    /// </summary>
    readonly HashSet<ElementData> _knowElements = [];
    /// <summary>
    /// Indexed by column, then row. Count has to change together with the filled cells, because
    /// IsFull is worked out from it and not from the array.
    /// </summary>
    IElement[,] _elements = new IElement[0, 0];
    IElement _selected;

    public Board() { }

    public Board(Int2 size, List<MergeRecipeData> recipes, PresetElement[] presetElements, int currentBoardPresetVersion) =>
        (this.size, this.recipes, this.presetElements, this.currentBoardPresetVersion) = (size, recipes, presetElements, currentBoardPresetVersion);

    /// <summary>The piece is active when either is raised.</summary>
    public event Action<IElement> OnElementAdded, OnElementRemoved;
    public event Action<IElement> OnElementEnabled, OnElementSelected;
    public event Action<IElement, Int2, Int2> OnElementMoved;

    public MergeContext ParentContext { get; private set; }
    public int Count { get; private set; }
    public Int2 Size => size;
    public List<MergeRecipeData> Recipes => recipes;
    public PresetElement[] PresentElements => presetElements;
    public int CurrentPresetVersion => currentBoardPresetVersion;
    public bool IsFull => FreePositionsCount <= 0;
    /// <summary>
    /// On a board of 7 by 9 with 60 pieces this gives 63 - 60 = 3.
    /// </summary>
    public int FreePositionsCount => size.X * size.Y - Count;

    /// <summary>New pieces for all presets.</summary>
    public List<(IElement Element, Int2 Cell)> PresetElements => [.. presetElements.Select(static preset => (preset.GetElement(), preset.Position))];

    public IElement SelectedElement
    {
        get => _selected;
        set
        {
            if (_selected == value)
                return;
            _selected = value;
            OnElementSelected?.Invoke(value);
        }
    }

    public void Initialization(MergeContext context)
    {
        // The context comes first because Add looks up recipes through it. Clear has to run before
        // the array is replaced, or the old pieces would neither be deactivated nor taken off
        // Count.
        ParentContext = context;
        Clear();
        _elements = new IElement[size.X, size.Y];
        foreach (var (element, cell) in PresetElements)
            Add(element, cell);
    }

    /// <summary>
    /// The lookup goes by the board's name and does not read the recipes field.
    /// </summary>
    public IRecipe GetRecipe(ElementData data) => MergeTools.FindRecipe(ParentContext.BoardName, data);

    public void Add(IElement element, Int2 position)
    {
        if (element == null || !IsFreeCell(position))
            return;
        // The cell is filled before Activate, so a piece can already find its own position there.
        // If Activate throws, the error is logged and the piece keeps its cell, but its kind is
        // not recorded and no event is raised.
        _elements[position.X, position.Y] = element;
        Count++;
        try
        {
            element.Activate(this, GetRecipe(element.Data));
            _knowElements.Add(element.Data);
            // A piece whose time ran out while the game was closed has replaced itself by now.
            if (GetItem(position) == element)
                OnElementAdded?.Invoke(element);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, ParentContext);
        }
    }

    public void Add(IElement item)
    {
        if (TryFindFreeCell(out var cell))
            Add(item, cell);
    }

    public void AddFromPoint(IElement item, IElement parent)
    {
        // A parent that has already left the board has no cell, so the piece then goes to the
        // first free one.
        var magnet = GetItemPosition(parent);
        if (magnet != NoCell && TryFindFreeCellNearPoint(out var cell, magnet))
            Add(item, cell);
        else
            Add(item);
    }

    public bool Remove(Int2 position)
    {
        if (GetItem(position) is not { } element)
            return false;
        // The selection is dropped while the piece still has its cell, so selection listeners can
        // look up its position.
        if (element == _selected)
            SelectedElement = null;
        _elements[position.X, position.Y] = null;
        Count--;
        try
        {
            OnElementRemoved?.Invoke(element);
        }
        catch (Exception e)
        {
            // A failing view must not stop a merge between taking its pieces and placing the result.
            EngineLog.Exception(e, ParentContext);
        }
        // Comes after the event, because listeners such as the item count test whether the piece
        // is active.
        element.DeActivate();
        return true;
    }

    public bool Remove(IElement item) => Remove(GetItemPosition(item));

    public void Clear()
    {
        // Removing one by one raises the event and deactivates each piece. It works inside the
        // loop because the enumerator reads the live array.
        foreach (var element in this)
            Remove(element);
    }

    public void EnableElement(IElement element)
    {
        if (element.IsEnable || !Contains(element))
            return;
        element.IsEnable = true;
        OnElementEnabled?.Invoke(element);
    }

    public bool Move(IElement element, Int2 to)
    {
        var from = GetItemPosition(element);
        // A piece's own cell is not free, so moving it to where it stands returns false.
        if (from == NoCell || !element.CanMove || !IsFreeCell(to))
            return false;
        _elements[from.X, from.Y] = null;
        _elements[to.X, to.Y] = element;
        OnElementMoved?.Invoke(element, from, to);
        return true;
    }

    public void Restore(IElement element)
    {
        var cell = GetItemPosition(element);
        // Old and new cell are the same here, which tells a listener that the piece has not really
        // moved.
        if (cell != NoCell)
            OnElementMoved?.Invoke(element, cell, cell);
    }

    public bool Swap(IElement element1, IElement element2)
    {
        Int2 first = GetItemPosition(element1), second = GetItemPosition(element2);
        if (first == NoCell || second == NoCell || !element1.CanMove || !element2.CanMove)
            return false;
        // Both cells are written before either event, so listeners see the finished swap.
        _elements[first.X, first.Y] = element2;
        _elements[second.X, second.Y] = element1;
        OnElementMoved?.Invoke(element2, second, first);
        OnElementMoved?.Invoke(element1, first, second);
        return true;
    }

    /// <summary>Searches row by row from the upper left.</summary>
    public bool TryFindFreeCell(out Int2 position)
    {
        for (position.Y = 0; position.Y < size.Y; position.Y++)
            for (position.X = 0; position.X < size.X; position.X++)
                if (_elements[position.X, position.Y] == null)
                    return true;
        position = NoCell;
        return false;
    }

    /// <summary>Searches growing rings around a cell. Each ring starts below it and turns through the left.</summary>
    public bool TryFindFreeCellNearPoint(out Int2 position, Int2 magnetPoint)
    {
        position = magnetPoint;
        if (IsFreeCell(position))
            return true;
        // The radius goes up to 1.5 times the longer side, more than the diagonal of a square of
        // that side (about 1.41), so rings from one corner reach the opposite one. With a longer
        // side of 9 the last radius is 13. Each ring has about 16 samples per unit of radius,
        // which keeps neighbours about 0.4 cells apart.
        for (var radius = 1; radius <= 1.5f * Math.Max(size.X, size.Y); radius++)
            for (var angle = 0f; angle < MathF.Tau; angle += MathF.Tau / (16 * radius))
            {
                position = new(Maths.ToInt(magnetPoint.X - radius * MathF.Sin(angle)), Maths.ToInt(magnetPoint.Y + radius * MathF.Cos(angle)));
                if (IsFreeCell(position))
                    return true;
            }
        position = NoCell;
        return false;
    }

    public bool IsInside(Int2 cell) => cell.X >= 0 && cell.Y >= 0 && cell.X < size.X && cell.Y < size.Y;

    public bool IsFreeCell(Int2 position) => IsInside(position) && GetItem(position) == null;

    public bool CanAdd(IElement element) => !IsFull;

    public bool Contains(IElement item) => GetItemPosition(item) != NoCell;

    public IElement GetItem(Int2 position) => _elements.Get(position.X, position.Y);

    public Int2 GetItemPosition(IElement item)
    {
        // The null test matters: without it, null would match the first free cell and return its
        // position.
        for (var x = 0; item != null && x < _elements.GetLength(0); x++)
            for (var y = 0; y < _elements.GetLength(1); y++)
                if (_elements[x, y] == item)
                    return new(x, y);
        return NoCell;
    }

    public Int2 GetItemPosition(ElementData data) => GetItemPosition(this.Find(element => element.Data.Equals(data)));

    /// <summary>Counts the pieces of a kind that are unlocked and can move.</summary>
    public int GetAvailiableCount(ElementData elementData)
    {
        var count = 0;
        foreach (var element in _elements)
            if (element is { CanMove: true, IsEnable: true } && element.Data == elementData)
                count++;
        return count;
    }

    public bool ElementWasCreated(ElementData data) => _knowElements.Contains(data);

    /// <summary>Goes column by column. The board may be changed meanwhile.</summary>
    public IEnumerator<IElement> GetEnumerator()
    {
        // Cells are read as the loop reaches them: a piece removed ahead of it is skipped, one
        // added ahead is visited, and one moved ahead can come up twice.
        for (var x = 0; x < _elements.GetLength(0); x++)
            for (var y = 0; y < _elements.GetLength(1); y++)
                if (_elements[x, y] is { } element)
                    yield return element;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
