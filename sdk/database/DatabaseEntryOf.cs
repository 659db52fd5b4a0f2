/*
 * Narrows the members of the untyped entry to the classes of one database by hiding and casting
 * them. These properties store nothing themselves, so both views share the same values.
 */
namespace Vantor.SDK;

/// <summary>
/// Base of the entries of one database: <c>class Crop : DatabaseEntry&lt;CropDatabase, Crop, CropDatabase.CategorySettings&gt;</c>.
/// </summary>
public abstract partial class DatabaseEntry<TDatabase, TEntry, TSettings> : DatabaseEntry
    where TDatabase : Database
    where TEntry : DatabaseEntry
    where TSettings : Database.Settings
{
    /// <summary>
    /// A null owner passes the cast; one of another class throws.
    /// </summary>
    public new TDatabase Owner => (TDatabase)base.Owner;

    public new TEntry Parent
    {
        get => (TEntry)base.Parent;
        set => base.Parent = value;
    }

    public new TSettings Settings
    {
        get => (TSettings)base.Settings;
        set => base.Settings = value;
    }
}

public abstract class DatabaseEntry<TDatabase, TEntry> : DatabaseEntry<TDatabase, TEntry, Database.Settings>
    where TDatabase : Database
    where TEntry : DatabaseEntry;

/// <summary>
/// Parent is typed only as DatabaseEntry here.
/// </summary>
public abstract class DatabaseEntry<TDatabase> : DatabaseEntry<TDatabase, DatabaseEntry> where TDatabase : Database;
