namespace Vantor.SDK;

/// <summary>Ties an entry to entries of databases, the first of which gives it a picture.</summary>
public class PileDatabaseData : PileData, IPileDataIcon
{
    [Stored] DatabaseEntry.Reference[] entries = [];

    public DatabaseEntry.Reference[] Entries => entries;

    public Sprite Icon
    {
        get
        {
            foreach (var reference in entries)
                if (reference.Entry is { } entry && entry != null)
                    return entry.Icon;
            return null;
        }
    }
}
