namespace Vantor.Engine;

/// <summary>
/// The cached drawing data of one canvas: its pictures in order, merged into as few batches as their overlaps allow. A changed picture rewrites only
/// its own vertices.
/// </summary>
sealed class CanvasContent(Canvas canvas)
{
    /// <summary>How many earlier batches are searched for one that a picture can join.</summary>
    const int Reach = 24;

    readonly List<CanvasItem> items = [];
    readonly List<CanvasBatch> batches = [];
    readonly List<CanvasItem> spare = [];
    readonly List<DrawUnit> guests = [];
    int batchCount;
    bool orderChanged = true, isCollected;
    (int Moves, int Rebuilds, int Fades) seen;
    Box around;

    /// <summary>The box around all pictures in the world.</summary>
    public Bounds Bounds => around.Max.X < around.Min.X ? new(canvas.Transform.Position, default)
        : Bounds.FromCorners(new(around.Min, 0), new(around.Max, 0)).Through(canvas.Transform.LocalToWorld);

    public void MarkOrder()
    {
        orderChanged = true;
        Drawing.Touch();
    }

    /// <summary>Forgets all pictures, because the canvas is hidden or destroyed.</summary>
    public void Release()
    {
        LetGo();
        spare.Clear();
        foreach (CanvasBatch batch in batches)
            batch.Release();
        batches.Clear();
        batchCount = 0;
        MarkOrder();
    }

    /// <summary>Applies the changes since the last frame.</summary>
    public void Refresh()
    {
        var now = (Transform.Moves, UiPainter.Rebuilds, CanvasFade.Changes);
        if (!orderChanged && !isCollected && now == seen)
            return;
        seen = now;
        if (orderChanged)
            Collect();
        bool rearrange = isCollected;
        isCollected = false;
        Matrix4x4 toCanvas = canvas.Transform.WorldToLocal;
        float scale = canvas.Scale;
        foreach (CanvasItem item in items)
            rearrange |= item.Refresh(toCanvas, scale);
        if (rearrange)
            Arrange(toCanvas);
    }

    public void Draw(DrawList list)
    {
        // When a camera renders outside the normal frame, pictures may have been removed since the last refresh.
        if (orderChanged || isCollected)
            Refresh();
        for (int i = 0; i < batchCount; i++)
            batches[i].Draw(list);
        list.Clip = null;
    }

    public void FindAt(Vector2 screen, Camera? camera, List<UiPainter> found)
    {
        if (orderChanged)
            Collect();
        for (int i = items.Count - 1; i >= 0; i--)
            if (items[i].Painter is { CatchesPointer: true, IsActiveAndEnabled: true } painter
                && painter.Area.Contains(screen, camera) && (items[i].Region is not { } region || region.Contains(screen, camera)))
                found.Add(painter);
    }

    /// <summary>Walks the tree for all that belongs to the canvas.</summary>
    void Collect()
    {
        (orderChanged, isCollected) = (false, true);
        LetGo();
        Collect(canvas.Transform, RegionAbove(canvas.Transform.ParentOrNone), !canvas.Enabled, false);
        if (guests.Count > 0)
            Drawing.TouchTree();
    }

    /// <summary>Gives up all that another canvas has not taken over yet.</summary>
    void LetGo()
    {
        foreach (CanvasItem item in items)
        {
            if (item.Painter is { } painter && painter.DrawnBy == this)
                painter.DrawnBy = null;
            item.Show(null, null, null);
        }
        spare.AddRange(items);
        items.Clear();
        if (guests.Count == 0)
            return;
        foreach (DrawUnit guest in guests)
            if (guest.Host == this)
                guest.Host = null;
        guests.Clear();
        Drawing.TouchTree();
    }

    /// <param name="isHidden">Below a canvas that is switched off, which hides sprites and effects, too.</param>
    /// <param name="isGrouped">Below a group that draws its sprites itself.</param>
    void Collect(Transform place, CanvasRegion? region, bool isHidden, bool isGrouped)
    {
        SceneObject owner = place.SceneObject;
        if (!owner.ActiveInTree)
            return;
        if (place is RectTransform area)
        {
            if (area.OwnCanvas is { } inner && inner != canvas)
            {
                if (inner.OwnSorting)
                    return;
                isHidden |= !inner.Enabled;
            }
            if (area.Mask != null || area.Fade != null)
                region = CanvasRegion.At(area, region);
            if (area.Painter is { } painter && !isHidden)
            {
                Add(painter, null, region);
                painter.DrawnBy = this;
            }
        }
        for (int i = 0; i < owner.ComponentCount && !isGrouped; i++)
            if (owner.At(i) is DrawUnit { Enabled: true } unit and not Canvas && SharesSorting(unit))
            {
                if (!isHidden)
                    Add(null, unit, region);
                guests.Add(unit);
                unit.Host = this;
                isGrouped = unit is SortGroup;
            }
        for (int i = 0; i < place.ChildCount; i++)
            Collect(place.Child(i), region, isHidden, isGrouped);
    }

    /// <summary>A sprite or effect is drawn between the pictures in tree order if it has no sorting of its own, or the same as the canvas.</summary>
    bool SharesSorting(DrawUnit unit) =>
        unit is { SortOrder: 0, SortLayer.Id: 0 } || unit.SortOrder == canvas.SortOrder && unit.SortLayer == canvas.SortLayer;

    void Add(UiPainter? painter, DrawUnit? guest, CanvasRegion? region)
    {
        CanvasItem item = spare.Count > 0 ? spare[^1] : new();
        if (spare.Count > 0)
            spare.RemoveAt(spare.Count - 1);
        item.Show(painter, guest, region);
        items.Add(item);
    }

    /// <summary>The masks and fades around a canvas that lies inside another one.</summary>
    static CanvasRegion? RegionAbove(Transform? place)
    {
        if (place == null)
            return null;
        CanvasRegion? outer = RegionAbove(place.ParentOrNone);
        return place is RectTransform area && (area.Mask != null || area.Fade != null) ? CanvasRegion.At(area, outer) : outer;
    }

    /// <summary>Groups the pictures into batches. All vertices are rewritten only if the grouping has changed.</summary>
    void Arrange(in Matrix4x4 toCanvas)
    {
        int before = batchCount;
        batchCount = 0;
        around = Box.Nothing;
        bool changed = false;
        // Materials drawn last come after all others of the canvas.
        for (int pass = 0; pass < 2; pass++)
            foreach (CanvasItem item in items)
            {
                if (item.Painter is { DrawnMaterial: { DrawnLast: true } } != (pass == 1))
                    continue;
                int batch = BatchFor(item, toCanvas);
                changed |= batch != item.Batch || batch >= 0 && !item.HasRoom;
                item.Batch = batch;
            }
        if (changed || before != batchCount)
            for (int i = 0; i < batchCount; i++)
                batches[i].Arrange();
    }

    int BatchFor(CanvasItem item, in Matrix4x4 toCanvas)
    {
        if (item.Painter != null)
        {
            if (item.Painter.Mesh.Count == 0)
                return -1;
            if (item.Region is { } region && !region.BoundsIn(toCanvas).Overlaps(item.Bounds))
                return -1;
            around = around.With(item.Bounds);
            for (int i = batchCount - 1; i >= Math.Max(0, batchCount - Reach); i--)
            {
                if (batches[i].Takes(item))
                {
                    batches[i].Add(item);
                    return i;
                }
                if (batches[i].Meets(item.Bounds))
                    break;
            }
        }
        if (batchCount == batches.Count)
            batches.Add(new());
        batches[batchCount].Begin(item);
        if (item.Painter != null)
            batches[batchCount].Add(item);
        return batchCount++;
    }
}
