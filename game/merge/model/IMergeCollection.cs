namespace Vantor.Game;

/// <summary>A place that holds pieces: the board, the funnel or the inventory.</summary>
public interface IMergeCollection : IEnumerable<IElement>, ISerializable<JsonObject>
{
    event Action<IElement> OnElementAdded, OnElementRemoved;

    int Count { get; }
    MergeContext ParentContext { get; }
    bool IsFull { get; }

    void Initialization(MergeContext context);

    /// <summary>Does nothing when the piece does not fit, so test <see cref="CanAdd"/> first.</summary>
    void Add(IElement item);

    /// <summary>Adds the piece as near to another one as possible.</summary>
    void AddFromPoint(IElement item, IElement parent);

    void Clear();
    bool Contains(IElement item);
    bool CanAdd(IElement element);
    bool Remove(IElement item);
}
