namespace Cloverfold.Tests;

/// <summary>Runs the seasons in the real valley, which must be open.</summary>
static class Seasons
{
    public static string Opened => string.Join(' ', SeasonManager.Current.OpenedSeasons.Select(season => season.Name));

    public static SeasonPass Fence => PlayerPasses.Current.SeasonPass;

    /// <summary>Opens one season for a week, without the calendar. It begins at the next load.</summary>
    public static void Begin(string name)
    {
        Player.Current.level = Math.Max(Player.Current.level, 15);
        foreach (var season in SeasonDatabase.Instance.Entries)
        {
            var opening = season.Name == name ? Clocks.UnixTime - 60 : 1000;
            RemoteConfigData.RemoteValues[season.OpeningKey] = $"{opening}";
            RemoteConfigData.RemoteValues[season.ClosingKey] = $"{opening + 7 * 86400}";
        }
    }
}
