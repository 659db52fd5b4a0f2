namespace Vantor.SDK;

/// <summary>
/// A list of any length in a scroll view (`interface/scroll-panel`). Only visible elements have cells, and cells that leave the view are reused. Fill
/// it with <see cref="Set"/>. It is cleared when it is disabled.
/// </summary>
public class PooledScrollPanel : SceneComponent
{
    public ScrollView Scroller;

    [Description("the template of the cells, with an IPooledScrollPanelItem. Its size is that of every cell")]
    public SceneObject ElementPrefab;

    [Description("does not use the template as a cell; otherwise a template inside the list becomes the first cell")]
    public bool IsAsset;

    [Description("objects that keep the first places for themselves")]
    public SceneObject[] ForcedItems = [];

    [Description("the direction in which the list grows")] public ContentDirection Direction = (ContentDirection)(-1);
    [Description("the side from which each line is filled")] public ContentAlignment Align = ContentAlignment.Center;

    [Stored, Description("cells in a line")]
    protected int numColumns = 1;

    [Description("shifts the first and last line that have cells: -1 1 keeps one more line at each end")]
    public Vector2 ViewSizeOffsets;

    [Description("content that fits stands in the middle and cannot be scrolled")]
    public bool CenterOnSmallContent;

    [Description("seconds from one new cell to the next; all at once if negative")]
    public float ShowTimeout = -1;

    public event Action<IPooledScrollPanelItem> OnItemShow;
    public event Action<IPooledScrollPanelItem> OnItemHide;

    protected readonly List<ItemLink> elements = [];
    protected readonly List<int> showElements = [];

    // x is along the scroll direction, and y is across it.
    protected Vector2 contentSize, elementSize, offset;
    protected Vector2 contentDirectionX = Vector2.UnitY, contentDirectionY = Vector2.UnitX;
    protected Vector2 contentDirectionXAbs = Vector2.UnitY, contentDirectionYAbs = Vector2.UnitX;
    protected float localDirectionX;

    /// <summary>The corner of the first cell. All cells are anchored there, regardless of the template's anchors.</summary>
    Vector2 firstCorner;

    protected RectTransform contentRectTransform, viewTransform;

    /// <summary>The start and end of the visible range along the scroll direction.</summary>
    protected Vector2 bounds;

    /// <summary>The first and last index that have cells. When they are negative, any index may have one.</summary>
    protected int top = -1, bottom = -1;

    protected object timeoutRoutine;
    Coroutine showingCoroutine;
    float lastViewSize;
    readonly List<IPooledScrollPanelItem> prefabsPool = [];

    /// <summary>An element's data and the cell that currently shows it.</summary>
    protected class ItemLink
    {
        public object Data;
        public IPooledScrollPanelItem Visual;
    }

    protected float viewSizeX => Vector2.Dot(contentDirectionXAbs, viewTransform.Size);

    /// <summary>The number of lines in the direction of scrolling.</summary>
    protected virtual int LineCount => (elements.Count + numColumns - 1) / numColumns;

    /// <summary>The last place that may have cells.</summary>
    protected virtual int LastPlace => elements.Count - 1;

    /// <summary>The wait before the first of several new cells, which is one frame.</summary>
    protected virtual object FirstWait => null;

    /// <summary>Replaces the data, and either resets or keeps the scroll position.</summary>
    public virtual void Set<T>(IEnumerable<T> _data, bool _resetScroll = false)
    {
        Prepare();
        Clear();
        foreach (var data in _data)
            elements.Add(new() { Data = data });
        UpdateContentSize();
        Scroller.Enabled = true;
        if (!_resetScroll)
            OnViewMove();
        else if (CenterOnSmallContent && contentSize.X <= viewSizeX)
        {
            Scroller.Enabled = false;
            MoveContent(contentDirectionXAbs * (localDirectionX * (contentSize.X - viewSizeX) / 2));
        }
        else
            ScrollTo(0);
    }

    /// <summary>Replaces the data. The cells of elements that remain move to their new positions.</summary>
    public void Replace<T>(IEnumerable<T> _data)
    {
        Prepare();
        // Before the first fill, the forced items have no slots yet.
        if (elements.Count < ForcedItems.Length)
            Clear();
        var wanted = new List<object>();
        foreach (var data in _data)
            wanted.Add(data);
        var known = new HashSet<object>(wanted);
        var kept = new List<ItemLink>();
        for (var i = elements.Count - 1; i >= ForcedItems.Length; i--)
            if (elements[i].Data == null || !known.Contains(elements[i].Data))
                Hide(i);
            else if (elements[i].Visual != null)
                kept.Add(elements[i]);
        showElements.Clear();
        elements.RemoveRange(ForcedItems.Length, elements.Count - ForcedItems.Length);
        foreach (var data in wanted)
        {
            var link = new ItemLink { Data = data };
            var index = data == null ? -1 : kept.FindIndex(one => data.Equals(one.Data));
            if (index >= 0)
            {
                link.Visual = kept[index].Visual;
                kept.RemoveAt(index);
            }
            elements.Add(link);
        }
        // There may now be fewer elements with equal data.
        foreach (var link in kept)
            Push(link.Visual);
        Renew();
    }

    public void Add(object _data)
    {
        elements.Add(new() { Data = _data });
        UpdateContentSize();
        OnViewMove();
    }

    /// <summary>Removes the last element with equal data.</summary>
    public void Remove(object _data)
    {
        if (RemoveNoCheck(elements.FindLastIndex(link => link.Data != null && link.Data.Equals(_data))))
            Renew();
    }

    /// <summary>Removes the element at a position, and leaves the others where they are until <see cref="ResetPositions"/>.</summary>
    public bool RemoveNoCheck(int index)
    {
        if (!elements.IsInRange(index))
            return false;
        Hide(index);
        for (var i = 0; i < showElements.Count; i++)
            if (showElements[i] > index)
                showElements[i]--;
        elements.RemoveAt(index);
        return true;
    }

    public void Clear()
    {
        this.StopCoroutine(ref showingCoroutine);
        showElements.Clear();
        for (var i = elements.Count - 1; i >= 0; i--)
            Hide(i);
        elements.Clear();
        top = bottom = -1;
        foreach (var _ in ForcedItems)
            elements.Add(new());
    }

    /// <summary>Returns all data in order, with null for each of the <see cref="ForcedItems"/>.</summary>
    public List<object> GetDataList() => elements.ConvertAll(link => link.Data);

    /// <summary>Moves the line with that element to the start of the view, or as near as the content's end allows.</summary>
    public virtual void ScrollTo(int _index)
    {
        if (contentRectTransform == null || Scroller == null)
            return;
        var way = Math.Min(elementSize.X * GetElementPosition(_index).Line, Math.Max(0, contentSize.X - viewSizeX));
        MoveContent(-contentDirectionX * way);
    }

    /// <summary>Like <see cref="ScrollTo(int)"/>, but moves nothing while the whole line is in view.</summary>
    public void ScrollIntoView(int index)
    {
        var from = elementSize.X * GetElementPosition(index).Line + Vector2.Dot(contentRectTransform.AnchoredPosition, contentDirectionX);
        if (from < -1 || from + elementSize.X > viewSizeX + 1)
            ScrollTo(index);
    }

    public void ScrollTo(object _data) => ScrollToFound(elements.FindIndex(link => ReferenceEquals(link.Data, _data)));

    public void ScrollTo<T>(Predicate<T> _match) => ScrollToFound(elements.FindIndex(link => link.Data is T data && _match(data)));

    /// <summary>
    /// Returns the cell of the first visible match. When forced, scrolls to the first match of all and returns its cell.
    /// </summary>
    public IPooledScrollPanelItem Find<T>(Predicate<T> _match, bool _forced)
    {
        for (var i = 0; i < elements.Count; i++)
        {
            var link = elements[i];
            if (link.Data == null || (link.Visual == null && !_forced) || !ExSystemObject.TryCast(link.Data, out T data) || !_match(data))
                continue;
            if (_forced)
            {
                ScrollTo(i);
                Show(i);
            }
            return link.Visual;
        }
        return null;
    }

    /// <summary>Gives an element its cell.</summary>
    public virtual void Show(int _index)
    {
        if (_index < ForcedItems.Length)
        {
            ForcedItems[_index].SetActive(true);
            return;
        }
        if (elements.Get(_index) is not { Visual: null } link)
            return;
        var visual = link.Visual = Pull();
        visual.Data = link.Data;
        ResetPosition(visual, _index);
        visual.OnShow();
        OnItemShow?.Invoke(visual);
        link.Data = visual.Data;
    }

    /// <summary>Returns an unused cell, or a new one.</summary>
    public IPooledScrollPanelItem Pull()
    {
        IPooledScrollPanelItem element;
        if (prefabsPool.Count > 0)
        {
            element = prefabsPool[^1];
            prefabsPool.RemoveAt(prefabsPool.Count - 1);
        }
        else
            element = ElementPrefab.Clone(contentRectTransform).Get<IPooledScrollPanelItem>();
        var area = (RectTransform)element.transform;
        area.AnchorMin = area.AnchorMax = firstCorner;
        element.gameObject.SetActive(true);
        return element;
    }

    /// <summary>Takes a cell back. It can be null.</summary>
    public void Push(IPooledScrollPanelItem element)
    {
        if (element == null)
            return;
        prefabsPool.Add(element);
        element.OnHide();
        OnItemHide?.Invoke(element);
        element.Data = null;
        element.gameObject.SetActive(false);
    }

    /// <summary>Puts all cells where their elements belong.</summary>
    public virtual void ResetPositions()
    {
        for (var i = elements.Count - 1; i >= 0; i--)
            if (elements[i].Visual != null)
                ResetPosition(elements[i].Visual, i);
    }

    protected override void WhenCreated() => Prepare();

    protected override void WhenEnabled()
    {
        Scroller.Moved += OnViewMove;
        StartShowing();
    }

    protected override void WhenDisabled()
    {
        Clear();
        Scroller.Moved -= OnViewMove;
    }

    // The viewport may be another object, whose size changes raise no event here.
    protected override void AfterFrame()
    {
        if (viewSizeX == lastViewSize)
            return;
        lastViewSize = viewSizeX;
        OnViewMove();
    }

    /// <summary>Reads the directions from the settings and the sizes from the template.</summary>
    protected virtual void CalculateValues()
    {
        contentRectTransform = Scroller.Content;
        viewTransform = Scroller.Viewport != null ? Scroller.Viewport : (RectTransform)Scroller.Transform;
        (contentDirectionX, contentDirectionY) = Direction switch
        {
            ContentDirection.Down => (-Vector2.UnitY, Align == ContentAlignment.Right ? -Vector2.UnitX : Vector2.UnitX),
            ContentDirection.Up => (Vector2.UnitY, Align == ContentAlignment.Right ? -Vector2.UnitX : Vector2.UnitX),
            ContentDirection.Right => (Vector2.UnitX, Align == ContentAlignment.Left ? Vector2.UnitY : -Vector2.UnitY),
            ContentDirection.Left => (-Vector2.UnitX, Align == ContentAlignment.Left ? Vector2.UnitY : -Vector2.UnitY),
            _ => (contentDirectionX, contentDirectionY),
        };
        (contentDirectionXAbs, contentDirectionYAbs) = (Vector2.Abs(contentDirectionX), Vector2.Abs(contentDirectionY));
        localDirectionX = (Vector2.Dot(contentRectTransform.Pivot, contentDirectionXAbs) - 0.5f) * 2;
        var template = (RectTransform)ElementPrefab.Transform;
        elementSize = Turn(template.Size);
        firstCorner = new Vector2(0.5f) - (contentDirectionX + contentDirectionY) / 2;
        offset = Vector2.Abs(Turn(firstCorner - template.Pivot));
        contentSize = CalculateContentSize();
        timeoutRoutine = ShowTimeout > 0 ? Yield.Seconds(ShowTimeout) : null;
        bounds = new(0, viewSizeX);
    }

    protected virtual Vector2 CalculateContentSize() => elementSize * new Vector2(LineCount, numColumns);

    protected void UpdateContentSize()
    {
        contentSize = CalculateContentSize();
        var isVertical = contentDirectionXAbs.Y > contentDirectionXAbs.X;
        contentRectTransform.SetSize(0, isVertical ? contentSize.Y : contentSize.X);
        contentRectTransform.SetSize(1, isVertical ? contentSize.X : contentSize.Y);
    }

    /// <summary>The line of an element, and its place there.</summary>
    protected virtual (int Line, int Column) GetElementPosition(int _index) => (_index / numColumns, _index % numColumns);

    protected virtual void ResetPosition(RectTransform _element, int _index)
    {
        var (line, column) = GetElementPosition(_index);
        _element.AnchoredPosition = contentDirectionX * ((offset.X + line) * elementSize.X) + contentDirectionY * ((offset.Y + column) * elementSize.Y);
    }

    protected void OnViewMove() => OnViewMove(Scroller.NormalizedPosition);

    protected virtual void OnViewMove(Vector2 _position)
    {
        var view = viewSizeX;
        if (contentSize.X > view)
        {
            var from = (1 - Vector2.Dot(_position, contentDirectionXAbs)) * (contentSize.X - view);
            bounds = new(from, from + view);
        }
        else
            bounds = new Vector2(0, view) + new Vector2(-1, 1) * ViewSizeOffsets * elementSize.X;
        CheckVisibility();
    }

    /// <summary>Gives cells to the elements that have come into view, and releases the other cells.</summary>
    protected virtual void CheckVisibility()
    {
        var (first, last) = VisibleLines();
        SetVisibleBounds(first * numColumns, (last + 1) * numColumns - 1);
    }

    protected (int First, int Last) VisibleLines()
    {
        if (elementSize.X <= 0)
            return (0, -1);
        var lines = bounds / elementSize.X + ViewSizeOffsets;
        var (first, last) = ((int)MathF.Floor(lines.X), (int)MathF.Floor(lines.Y));
        // Bounds count from the top or the right end, lines from the first one.
        return localDirectionX < 0 ? (LineCount - 1 - last, LineCount - 1 - first) : (first, last);
    }

    protected void SetVisibleBounds(int _top, int _bottom)
    {
        _top = Math.Min(Math.Max(_top, 0), LastPlace);
        _bottom = Math.Min(Math.Max(_bottom, 0), LastPlace);
        if (_top == top && _bottom == bottom)
            return;
        var (from, to) = top < 0 ? (0, LastPlace) : (top, bottom);
        for (var i = from; i < _top && i <= to; i++)
            HidePlace(i);
        for (var i = to; i > _bottom && i >= from; i--)
            HidePlace(i);
        for (var i = _top; i <= _bottom && elements.Count > 0; i++)
            ShowPlace(i);
        (top, bottom) = (_top, _bottom);
    }

    protected virtual void HidePlace(int _place) => Hide(_place);

    protected virtual void ShowPlace(int _place) => ShowInTime(_place);

    /// <summary>Shows an element at once or after its delay.</summary>
    protected void ShowInTime(int _index)
    {
        if (elements.Get(_index) is not { Visual: null })
            return;
        if (ShowTimeout < 0)
            Show(_index);
        else if (!showElements.Contains(_index))
        {
            showElements.Add(_index);
            StartShowing();
        }
    }

    protected void Hide(int _index)
    {
        if (!elements.IsInRange(_index))
            return;
        showElements.Remove(_index);
        if (_index < ForcedItems.Length)
            ForcedItems[_index].SetActive(false);
        Push(elements[_index].Visual);
        elements[_index].Visual = null;
    }

    /// <summary>The list may be filled before it is first switched on.</summary>
    void Prepare()
    {
        if (contentRectTransform != null)
            return;
        CalculateValues();
        // A template from another file is inactive and shared with other users.
        if (IsAsset || !ElementPrefab.Scene.IsValid)
            return;
        ElementPrefab.SetActive(false);
        if (ElementPrefab.Transform.IsChildOf(Transform))
            prefabsPool.Add(ElementPrefab.Get<IPooledScrollPanelItem>());
    }

    void StartShowing()
    {
        if (showElements.Count > 0 && showingCoroutine == null)
            showingCoroutine = StartCoroutine(ShowQueued());
    }

    IEnumerator ShowQueued()
    {
        yield return FirstWait;
        while (showElements.Count > 0)
        {
            var index = showElements[0];
            showElements.RemoveAt(0);
            Show(index);
            yield return timeoutRoutine;
        }
        showingCoroutine = null;
    }

    /// <summary>Updates the cells after the elements' positions have changed.</summary>
    void Renew()
    {
        UpdateContentSize();
        ResetPositions();
        top = bottom = -1;
        OnViewMove();
    }

    void ScrollToFound(int index)
    {
        if (index >= 0)
            ScrollTo(index);
    }

    void MoveContent(Vector2 place)
    {
        contentRectTransform.AnchoredPosition3D = new(place, 0);
        Scroller.Velocity = default;
        OnViewMove();
    }

    void ResetPosition(IPooledScrollPanelItem visual, int index) => ResetPosition((RectTransform)visual.transform, index);

    /// <summary>Converts a vector from right and up to along and across the scroll direction.</summary>
    Vector2 Turn(Vector2 vector) => new(Vector2.Dot(contentDirectionXAbs, vector), Vector2.Dot(contentDirectionYAbs, vector));
}
