namespace Vantor.Engine;

/// <summary>
/// Lays out as many cells as fit around a position in a list of items, which a <see cref="CarouselScroller"/> may change. Cells
/// place themselves.
/// </summary>
public abstract class Carousel<TItem, TContext> : SceneComponent where TContext : class, new()
{
    readonly List<CarouselCell<TItem, TContext>> cells = [];
    float position;
    bool isReady;

    /// <summary>The distance between two cells, as a fraction of the view.</summary>
    [field: Stored] public float CellInterval { get; set; } = 0.2f;

    /// <summary>Where the item at the position is seen, from 0 to 1.</summary>
    [field: Stored] public float Center { get; set; } = 0.5f;

    /// <summary>The last item is followed by the first.</summary>
    [field: Stored] public bool Loop { get; set; }

    /// <summary>The template of a cell. Its copies become children of this object.</summary>
    protected abstract SceneObject CellPrefab { get; }

    protected TContext Context { get; } = new();
    protected IReadOnlyList<TItem> Items { get; private set; } = [];

    /// <summary>Called once, before the first items are shown.</summary>
    protected virtual void Initialize() { }

    /// <summary>Shows other items, at the same position.</summary>
    protected virtual void UpdateContents(IReadOnlyList<TItem>? items)
    {
        if (!isReady)
        {
            isReady = true;
            Initialize();
        }
        Items = items ?? [];
        Refresh();
    }

    /// <summary>Makes all cells reload their items.</summary>
    protected virtual void Refresh() => Show(position, true);

    /// <summary>Brings an item to the centre; fractions lie between two.</summary>
    protected virtual void UpdatePosition(float position) => Show(position, false);

    void Show(float newPosition, bool anew)
    {
        position = newPosition;
        float interval = Math.Max(CellInterval, 0.01f);
        int first = (int)MathF.Ceiling(position - Center / interval), count = (int)MathF.Ceiling(1 / interval) + 1;
        while (cells.Count < count && Items.Count > 0)
            AddCell();
        for (int i = first; i < first + cells.Count; i++)
        {
            var cell = cells[Wrap(i, cells.Count)];
            float place = Center + (i - position) * interval;
            int index = Loop && Items.Count > 0 ? Wrap(i, Items.Count) : i;
            bool isSeen = place <= 1 && index >= 0 && index < Items.Count;
            cell.SceneObject.SetActive(isSeen);
            cell.IsOutdated |= anew;
            if (!isSeen)
                continue;
            if (cell.IsOutdated || cell.Index != index)
            {
                cell.IsOutdated = false;
                bool isNew = cell.Index < 0;
                cell.Index = index;
                if (isNew)
                    cell.Initialize();
                cell.UpdateContent(Items[index]);
            }
            cell.UpdatePosition(place);
        }
    }

    void AddCell()
    {
        var cell = CellPrefab.Clone(Transform, active: true).Get<CarouselCell<TItem, TContext>>();
        if (cell == null)
            throw new InvalidOperationException($"The cell of the carousel \"{ObjectName}\" shows no {typeof(TItem).Name}: its root needs a component for that.");
        cell.Context = Context;
        cells.Add(cell);
    }

    static int Wrap(int index, int count) => (index % count + count) % count;
}
