namespace Vantor.SDK;

/// <summary>Where components of a class may be used.</summary>
public interface IDatabaseComponentSettings
{
    /// <summary>An entry carries at most one.</summary>
    bool IsUnique { get; }

    /// <summary>The classes of databases or entries that may have it. An empty list allows all.</summary>
    Type[] AllowedDatabases { get; }

    bool CanAddTo(DatabaseEntry entry) => AllowedDatabases.CountSafe() == 0
        || Array.IndexOf(AllowedDatabases, entry.GetType()) >= 0 || Array.IndexOf(AllowedDatabases, entry.Owner.GetType()) >= 0;
}
