namespace Vantor.Game;

/// <summary>Finds the references between database entries by asking each of its collectors.</summary>
public class Usages : DataAssetInstance<Usages>
{
    public UsageCollector[] collectors = [];

    /// <summary>The entries that this one refers to.</summary>
    public static List<T> FindReferencing<T>(DatabaseEntry entry) => Collect<T>((collector, found) => collector.FindReferencing(entry, found));

    /// <summary>The entries that refer to this one.</summary>
    public static List<T> FindReferenced<T>(DatabaseEntry entry) => Collect<T>((collector, found) => collector.FindReferenced(entry, found));

    static List<T> Collect<T>(Action<UsageCollector, List<T>> ask)
    {
        var found = new List<T>();
        foreach (var collector in Instance.collectors)
            ask(collector, found);
        return found;
    }
}
