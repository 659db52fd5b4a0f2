namespace Vantor.SDK;

/// <summary>
/// A place outside the inventory that holds items of the player, such as the merge board. It enumerates what it holds. Register it with
/// <see cref="ExternalStorageManager"/>.
/// </summary>
public interface IExternalStorage : IEnumerable<Item>
{
    /// <summary>Raised after every addition, with the added amount.</summary>
    event Action<IExternalStorage, Item> OnElementAdded;

    /// <summary>Raised after every removal, with the removed amount as a positive count.</summary>
    event Action<IExternalStorage, Item> OnElementRemoved;

    bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject);

    /// <summary>Items that cannot be removed do not count as owned.</summary>
    bool CanRemove(Item item);

    bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject);
    bool Remove(Item item);
    void Clear();
}
