namespace Vantor.Game;

/// <summary>The queue of pieces that wait to be put on the board. It has no limit.</summary>
public class Funnel : IMergeCollection
{
    readonly LinkedList<IElement> elements = [];
    readonly JsonArray unread = [];

    public event Action<IElement> OnElementAdded, OnElementRemoved;

    public int Count => elements.Count;
    public MergeContext ParentContext { get; private set; }

    /// <summary>Always true, although the funnel takes every piece.</summary>
    public bool IsFull => true;

    public void Initialization(MergeContext context)
    {
        ParentContext = context;
        Clear();
    }

    public void Add(IElement item)
    {
        elements.AddLast(item);
        OnElementAdded?.Invoke(item);
    }

    public void AddFromPoint(IElement item, IElement parent) => Add(item);

    /// <summary>Raises no events.</summary>
    public void Clear() => elements.Clear();

    public bool Contains(IElement item) => elements.Contains(item);

    public bool CanAdd(IElement element) => true;

    public bool Remove(IElement item)
    {
        if (!elements.Remove(item))
            return false;
        OnElementRemoved?.Invoke(item);
        return true;
    }

    /// <summary>Returns null when the funnel is empty.</summary>
    public IElement Peek() => elements.First?.Value;

    /// <inheritdoc cref="Peek"/>
    public IElement Dequeue()
    {
        var front = Peek();
        Remove(front);
        return front;
    }

    /// <summary>Moves a waiting piece to the first free cell. The player owns it before and after, so no item event is raised.</summary>
    public bool MoveToBoard(IElement element)
    {
        if (ParentContext.Board.IsFull || !Contains(element))
            return false;
        using (ExternalStorageManager.Instance.LockEvents())
        {
            ParentContext.Board.Add(element);
            return Remove(element);
        }
    }

    public JsonObject Serialize() => new() { ["ie"] = SerializeTools.WriteList(elements, unread) };

    public void Deserialize(JsonObject data)
    {
        Clear();
        SerializeTools.ReadList(data.Get<JsonArray>("ie"), unread).ForEach(Add);
    }

    public IEnumerator<IElement> GetEnumerator() => elements.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
