namespace Vantor.Game;

/// <summary>Shows the pieces of a collection to the item system, each as one unit of its item.</summary>
public abstract class MergeExternalStorageProvider : IExternalStorage
{
    protected readonly IMergeCollection _collection;

    protected MergeExternalStorageProvider(IMergeCollection collection)
    {
        _collection = collection;
        collection.OnElementAdded += ReportAdded;
        collection.OnElementRemoved += element => Report(OnElementRemoved, element);
    }

    public event Action<IExternalStorage, Item> OnElementAdded, OnElementRemoved;

    public abstract bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject);

    public abstract bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject);

    public bool CanRemove(Item item) => item is not null && Pick(item).Count >= item.Count;

    public bool Remove(Item item)
    {
        if (!CanRemove(item))
            return false;
        foreach (var element in Pick(item))
            _collection.Remove(element);
        return true;
    }

    /// <summary>Removes the pieces one by one, so that the item counts follow.</summary>
    public void Clear()
    {
        foreach (var element in _collection.ToList())
            _collection.Remove(element);
    }

    public IEnumerator<Item> GetEnumerator()
    {
        foreach (var element in _collection)
            if (IsCounted(element))
                yield return new Item(element.Data.Item, 1);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected abstract bool IsCounted(IElement element);

    protected void ReportAdded(IElement element) => Report(OnElementAdded, element);

    void Report(Action<IExternalStorage, Item> change, IElement element)
    {
        if (IsCounted(element))
            change?.Invoke(this, new Item(element.Data.Item, 1));
    }

    /// <summary>The first pieces that can pay the amount, or all of its kind if they are too few.</summary>
    List<IElement> Pick(Item item)
    {
        var picked = new List<IElement>();
        var kind = item.Data;
        foreach (var element in _collection)
            if (element.Data.Item == kind && IsCounted(element) && picked.Count < item.Count)
                picked.Add(element);
        return picked;
    }
}
