namespace Vantor.SDK;

/// <summary>
/// One part of a list to which several settings assets contribute. Readers see the elements of all registered parts of
/// one class as one sequence, higher priorities first.
/// </summary>
public abstract class PartialList<TSelf, TElement> : IRegistrable
    where TSelf : PartialList<TSelf, TElement>
    where TElement : IPartialListItem
{
    static readonly PriorityList<TSelf> _registered = [];

    [Stored] Delay.Priority priority = Delay.Priority.Normal;
    [Stored] protected List<TElement> items = [];

    /// <summary>Does not check for duplicates: a part that is registered twice appears twice.</summary>
    public virtual void Register() => _registered.Add((TSelf)this, priority);

    public virtual void Unregister() => _registered.Remove((TSelf)this);

    public static IEnumerable<TElement> GetRegistered()
    {
        foreach (var part in _registered)
            foreach (var item in part.items)
                yield return item;
    }
}

/// <summary>The form to use when the parts need no class of their own.</summary>
public class PartialList<TElement> : PartialList<PartialList<TElement>, TElement> where TElement : IPartialListItem;
