namespace Vantor.Game;

/// <summary>Knows one kind of reference between database entries, and adds what it finds to a list.</summary>
public abstract class UsageCollector : DataAsset
{
    public abstract void FindReferencing<T>(DatabaseEntry entry, List<T> result);

    public abstract void FindReferenced<T>(DatabaseEntry entry, List<T> result);
}
