/*
 * Stores items by their rectangles in nodes that split into four quadrants, so that a search can
 * pass over whole quadrants. Insert fills a leaf first, then splits it and hands down each item
 * that fits into one quadrant, while items across a border stay in the node. GetObjects stops at
 * nodes outside the searched rectangle, and Delete turns a node back into a leaf once its
 * quadrants are empty.
 */
namespace Vantor.SDK;

/// <summary>Finds the items that overlap a rectangle without testing all of them. Top means the smaller y.</summary>
public class QuadTree<T>(Rect rect) where T : IHasRectangle
{
    /// <summary>
    /// Limits only what a leaf takes before it splits. Items across quadrant borders can exceed it.
    /// </summary>
    const int MAX_OBJECTS_PER_NODE = 2;

    readonly Rect m_rect = rect;
    /// <summary>
    /// Null until the first Add. A node with children has a list, though it may be empty.
    /// </summary>
    List<T> m_objects;
    // The top left, top right, bottom left and bottom right quadrant. A leaf has none.
    QuadTree<T>[] children = [];

    public QuadTree(int x, int y, int width, int height) : this(new Rect(x, y, width, height)) { }

    public Rect QuadRect => m_rect;
    public QuadTree<T> TopLeftChild => children.Get(0);
    public QuadTree<T> TopRightChild => children.Get(1);
    public QuadTree<T> BottomLeftChild => children.Get(2);
    public QuadTree<T> BottomRightChild => children.Get(3);

    /// <summary>The items that do not fit into a single quadrant.</summary>
    public List<T> Objects => m_objects;

    /// <summary>
    /// Counted anew on each read by walking all nodes below.
    /// </summary>
    public int Count
    {
        get
        {
            var count = m_objects?.Count ?? 0;
            foreach (var child in children)
                count += child.Count;
            return count;
        }
    }

    /// <summary>An item outside the tree's rectangle is not stored.</summary>
    public void Insert(T item)
    {
        if (!item.Rect.Overlaps(m_rect))
            return;
        if (m_objects == null || (children.Length == 0 && m_objects.Count < MAX_OBJECTS_PER_NODE))
        {
            Add(item);
            return;
        }
        if (children.Length == 0)
            Subdivide();
        var destination = GetDestinationTree(item);
        if (destination == this)
            Add(item);
        else
            destination.Insert(item);
    }

    public void Delete(T item)
    {
        // The item is found by equality and not by its rectangle, so if this node lacks it, all
        // quadrants are searched.
        if (m_objects == null || !m_objects.Remove(item))
            foreach (var child in children)
                child.Delete(item);
        // One filled quadrant keeps all four. Otherwise they are dropped, and this node keeps its
        // own items.
        foreach (var child in children)
            if (child.Count > 0)
                return;
        children = [];
    }

    public void Clear()
    {
        // Emptying the parts before dropping them also empties a child or an Objects list that a
        // caller still holds.
        foreach (var child in children)
            child.Clear();
        m_objects?.Clear();
        m_objects = null;
        children = [];
    }

    /// <summary>Appends the items that overlap the rectangle.</summary>
    public void GetObjects(Rect rect, List<T> results)
    {
        if (results == null)
            return;
        // Insert refuses items outside m_rect, so when the search covers the whole node, its items
        // need no test of their own.
        if (ContainsRect(rect, m_rect))
        {
            GetAllObjects(results);
            return;
        }
        if (!rect.Overlaps(m_rect))
            return;
        if (m_objects != null)
            foreach (var item in m_objects)
                if (item.Rect.Overlaps(rect))
                    results.Add(item);
        foreach (var child in children)
            child.GetObjects(rect, results);
    }

    public void GetAllObjects(List<T> results)
    {
        if (m_objects != null)
            results.AddRange(m_objects);
        foreach (var child in children)
            child.GetAllObjects(results);
    }

    void Add(T item) => (m_objects ??= []).Add(item);

    void Subdivide()
    {
        var size = m_rect.Size / 2;
        var (x, y) = (m_rect.X, m_rect.Y);
        children =
        [
            new(new Rect(x, y, size.X, size.Y)),
            new(new Rect(x + size.X, y, size.X, size.Y)),
            new(new Rect(x, y + size.Y, size.X, size.Y)),
            new(new Rect(x + size.X, y + size.Y, size.X, size.Y)),
        ];
        // The test also moves the item: true removes it here after its quadrant took it. The
        // children must be set before, because GetDestinationTree reads them.
        m_objects.RemoveAll(item =>
        {
            var destination = GetDestinationTree(item);
            if (destination == this)
                return false;
            destination.Insert(item);
            return true;
        });
    }

    /// <summary>
    /// Returns this node when no single quadrant holds the item. In a node from 0 to 100 on both
    /// axes, an item from 10 to 20 goes to the top left, while one from 40 to 60 crosses the middle
    /// at 50 and stays.
    /// </summary>
    QuadTree<T> GetDestinationTree(T item)
    {
        foreach (var child in children)
            if (ContainsRect(child.m_rect, item.Rect))
                return child;
        return this;
    }

    // A child whose edge lies on the container's far edge counts as outside.
    static bool ContainsRect(Rect _container, Rect _child) => _container.Contains(_child.Min) && _container.Contains(_child.Max);
}
