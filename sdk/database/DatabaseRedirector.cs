namespace Vantor.SDK;

/// <summary>
/// Redirects old entries and piles to new ones, because saved games and other data still use the old ids and keys.
/// </summary>
public class DatabaseRedirector : DataAsset, IRegistrable
{
    public IDRedirectSettings[] redirections = [];
    public KeyRedirectSettings[] keyRedirections = [];

    Delay.Priority IRegistrable.GetRegisterPriority => Delay.Priority.VeryLow;

    /// <summary>Registers the game's own redirections. A package registers its own.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    static void RegisterAll() => AssetStore.LoadAll<DatabaseRedirector>("databases").ForEach(static redirector => redirector.Register());

    public void Register()
    {
        foreach (var group in redirections)
            group.Register();
        foreach (var group in keyRedirections)
            group.Register();
    }

    public void Unregister()
    {
        foreach (var group in redirections)
            group.Unregister();
        foreach (var group in keyRedirections)
            group.Unregister();
    }

    /// <summary>Replaced entries of one class of databases.</summary>
    public class IDRedirectSettings
    {
        [Description("any database of the class")]
        public Database DatabaseType;

        public IDRedirectEntry[] Entries = [];

        /// <summary>Enumerates in reverse order, because the last entry wins when an id is listed twice.</summary>
        public IEnumerable<(int From, int To)> EnumerateEntries()
        {
            for (var i = Entries.Length - 1; i >= 0 && DatabaseType != null; i--)
                yield return (Entries[i].From, Entries[i].To);
        }

        public void Register()
        {
            if (DatabaseType != null)
                DatabaseType.RedirectReferences(this, EnumerateEntries());
        }

        public void Unregister()
        {
            if (DatabaseType != null)
                DatabaseType.RedirectReferencesRemove(this);
        }
    }

    /// <summary>The old id and the new one, written as `17 42`.</summary>
    public struct IDRedirectEntry
    {
        public int From, To;
    }

    /// <summary>Replaced entries of piles.</summary>
    public class KeyRedirectSettings
    {
        public KeyRedirectEntry[] Entries = [];

        public void Register() => Pile.RedirectAdd(this, Entries.Select(static pair => (PileUtilities.ReadKey(pair.From), PileUtilities.ReadKey(pair.To))));

        public void Unregister() => Pile.RedirectRemove(this);
    }

    /// <summary>The old full key and the new one, or the names of pile and entry: `{ From: levels tower-1, To: levels tower-9 }`.</summary>
    public struct KeyRedirectEntry
    {
        public string From, To;
    }
}
