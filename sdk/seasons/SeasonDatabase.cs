namespace Vantor.SDK;

/// <summary>All seasons. Their names must differ.</summary>
public class SeasonDatabase : DataAssetInstance<SeasonDatabase>
{
    [Stored] SeasonData[] entries = [];

    public IReadOnlyList<SeasonData> Entries => entries;
}
