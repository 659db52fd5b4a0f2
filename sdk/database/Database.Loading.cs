namespace Vantor.SDK;

// Builds entries and folders from designer data. An invalid entry is reported with its line and skipped.
public abstract partial class Database : IStored, ITemplateLoaded
{
    DatabaseDraft draft;

    /// <summary>The entries as designers wrote them, before validation.</summary>
    private protected abstract IReadOnlyList<DatabaseEntry> WrittenEntries { get; }

    /// <summary>Settings by the path of their folder.</summary>
    private protected abstract IDictionary WrittenCategories { get; }

    void IStored.AfterLoaded()
    {
        if (externalPackageHash == 0)
            externalPackageHash = PackageHash(externalPackageKey);
        draft = new DatabaseDraft(this, WrittenCategories);
        foreach (var entry in WrittenEntries)
            if (entry != null)
                draft.Expect(entry);
    }

    // Runs after TemplateLoaded of the entries, in which each entry adds itself.
    void ITemplateLoaded.TemplateLoaded()
    {
        draft.AddLoadedBefore();
        Categories = draft.CategoryNames.ToArray();
        treeElements.AddRange(draft.MakeFolders());
        var mistakes = draft.Mistakes;
        draft = null;
        if (mistakes.Count > 0)
            throw new FormatException(string.Join("; ", mistakes));
    }

    /// <summary>Adds a filled entry. Throws a <see cref="FormatException"/> with the reason if the entry must be left out.</summary>
    internal void Add(DatabaseEntry entry)
    {
        draft.Add(entry);
        entries.Add(entry);
    }

    internal static int PackageHash(string key) => string.IsNullOrEmpty(key) ? 0 : Maths.Hash(key) & ExternalPackageMask;
}
