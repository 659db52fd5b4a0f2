namespace Vantor.SDK;

/// <summary>Ties an entry to one of another database.</summary>
public class EntryReferenceComponent : IDatabaseComponent, IDatabaseComponentContainer
{
    [Stored] DatabaseEntry.Reference entry;

    public DatabaseEntry Entry => entry.Entry;

    public IEnumerable<EngineObject> GetAssets() => [Entry];
}
