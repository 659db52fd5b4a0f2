/*
 * Keeps the map from pieces to pooled views in step with the board while the window is shown.
 * OnShow subscribes to the board and starts CreateViews, which spreads the spawning over several
 * frames and raises OnInited at its end. Meanwhile and afterwards InitElement, RemoveView and
 * MoveView answer the board's events. OnHide stops the creation, unsubscribes and returns the
 * views to the pool. Layout positions have y pointing up, so lower rows have a more negative y.
 */
namespace Vantor.Game;

/// <summary>Shows the grid, with one pooled view for each piece. It must come before the other parts of its window.</summary>
public class UIBoard : UISubMergeElement
{
    [Stored, Description("lays out the cells, and gives their size")] GridLayout _gridLayout;
    [Stored] UIElementSpawner _elementSpawner;
    [Stored, Description("how many views appear in a frame while the window opens")] int itemSpawnPerFrame = 5;
    [Stored, Description("is moved to a piece whose gains fly away")] RectTransform gainSource;

    Coroutine creation;

    /// <summary>A view is about to go. The position is where it stands.</summary>
    public event Action<IElement, Vector2> OnElementRemoved;

    /// <summary>Every piece has its view.</summary>
    public event Action OnInited;

    public Dictionary<IElement, UIBoardElement> Elements { get; } = [];
    public bool IsInited { get; private set; }
    public Vector2 CellSize => _gridLayout.CellSize;
    public Vector2 Spacing => _gridLayout.Spacing;

    /// <summary>Returns null for a piece without a view, and for no piece.</summary>
    public UIBoardElement ViewOf(IElement element) => element == null ? null : Elements.GetValueOrDefault(element);

    public void InitElement(IElement element)
    {
        // A piece that already has a view gets a fresh one. The old view is released without
        // raising OnElementRemoved, since the piece itself stays.
        if (Elements.Remove(element, out var old))
            Release(old);
        var view = _elementSpawner.SpawnElement(element);
        // Entered in the map before Init, so that ViewOf already answers while the components are
        // bound.
        Elements[element] = view;
        view.Init(element, this);
    }

    /// <summary>The middle of a cell, measured from the upper left corner of the grid.</summary>
    public Vector2 GetPositionFromLayout(Int2 cell) => (CellSize / 2 + (CellSize + Spacing) * cell) * new Vector2(1, -1);

    public Vector2 GetPositionFromLayout(IElement element) => GetPositionFromLayout(Board.GetItemPosition(element));

    /// <summary>Finds the cell at a position. Returns false when that is outside the grid.</summary>
    public bool TryGetCeilPoint(Vector2 position, out Int2 cell)
    {
        // Undoes GetPositionFromLayout. With cells of 100 and a spacing of 10, the position (160,
        // -50) gives (160 - 50, 50 - 50) / 110 = (1, 0), the second cell of the top row.
        var exact = (position * new Vector2(1, -1) - CellSize / 2) / (CellSize + Spacing);
        cell = new(Maths.ToInt(exact.X), Maths.ToInt(exact.Y));
        var offset = Vector2.Abs(position - GetPositionFromLayout(cell));
        // The accepted area is a diamond around the middle of the cell. With cells of 100, an
        // offset of (50, 50) adds up to 100 and still counts, while (60, 50) gives 110 and does
        // not.
        return Board.IsInside(cell) && offset.X + offset.Y <= CellSize.X;
    }

    protected override void OnShow()
    {
        // Subscribed before the creation starts, so a piece that arrives while the window opens
        // gets its view at once, and CreateViews then skips it.
        Board.OnElementAdded += InitElement;
        Board.OnElementRemoved += RemoveView;
        Board.OnElementMoved += MoveView;
        MergeTools.GainSource += FindGainSource;
        (_gridLayout.ColumnsFirst, _gridLayout.StartCorner, _gridLayout.Columns) = (false, Anchor.TopLeft, Board.Size.X);
        creation = Delay.Coroutine(CreateViews());
    }

    protected override void OnHide()
    {
        // Stopped before the pool is cleared, or the coroutine could spawn views into a hidden
        // board.
        Delay.StopCoroutineNow(ref creation);
        Board.OnElementAdded -= InitElement;
        Board.OnElementRemoved -= RemoveView;
        Board.OnElementMoved -= MoveView;
        MergeTools.GainSource -= FindGainSource;
        foreach (var view in Elements.Values)
            view.Deinit();
        Elements.Clear();
        _elementSpawner.Clear();
        IsInited = false;
    }

    IEnumerator CreateViews()
    {
        var waiting = Board.ToList();
        // Comes ahead of the first yield and the shuffle, because the parts that follow the
        // selection look this view up with ViewOf when they are shown.
        if (Board.SelectedElement != null)
            InitElement(Board.SelectedElement);
        yield return null;
        if (waiting.Count > 0)
            yield return null;
        var created = 0;
        foreach (var element in waiting.Shuffle())
        {
            // Only views made here count, not skipped pieces. With 5 per frame, 12 pieces come as
            // 5, 5 and 2.
            if (created == itemSpawnPerFrame)
            {
                created = 0;
                yield return null;
            }
            // The piece may have left the board meanwhile.
            if (Elements.ContainsKey(element) || !Board.Contains(element))
                continue;
            InitElement(element);
            created++;
        }
        IsInited = true;
        OnInited?.Invoke();
    }

    void RemoveView(IElement element)
    {
        // The piece leaves the map before the event, so listeners get null from ViewOf, but the
        // view is released only afterwards and its position can still be read. Until IsInited is
        // set, a piece without a view is normal and gives no warning.
        if (Elements.Remove(element, out var view))
        {
            OnElementRemoved?.Invoke(element, view.Position);
            Release(view);
        }
        else if (IsInited)
            EngineLog.Warning($"Trying to delete element that is not present: {element}", this);
    }

    void MoveView(IElement element, Int2 from, Int2 to)
    {
        if (Elements.TryGetValue(element, out var view))
            view.Mover.Move(GetPositionFromLayout(to));
    }

    void Release(UIBoardElement view)
    {
        // Unbound first, so that a view in the pool holds no piece.
        view.Deinit();
        _elementSpawner.DeSpawn(view);
    }

    SceneObject FindGainSource(IElement element)
    {
        if (gainSource == null || !Board.Contains(element))
            return null;
        // There is one marker for all pieces, so the returned object marks this piece only until
        // the next call.
        PlaceAt(gainSource.SceneObject, element);
        return gainSource.SceneObject;
    }
}
