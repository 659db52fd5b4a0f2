namespace Vantor.SDK;

/// <summary>Reports the player's first start, logins and levels to <see cref="Statistics"/>.</summary>
static class PlayerStatistics
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Subscribe()
    {
        Player.OnNewSession += _ => Statistics.SetEvent(StatEvent.LOGIN);
        Player.OnLevelUp += OnLevelUp;
        Player.OnLoaded += OnLoaded;
        Player.OnDaysPlayedChanged += OnDaysPlayedChanged;
    }

    static void OnLevelUp(Player player)
    {
        if (!player.IsCurrent)
            return;
        Statistics.PlayerLevel = player.level;
        Statistics.SetEvent(StatEvent.LEVEL, player.level.ToString());
    }

    static void OnLoaded(Player player, bool isFirst)
    {
        if (!isFirst || !player.IsCurrent)
            return;
        Statistics.PlayerLevel = player.level;
        if (player.IsNewProfile)
            Statistics.SetEvent(StatEvent.FIRST);
        else if (player.IsDateChanged)
            ReportDay(player);
    }

    static void OnDaysPlayedChanged(Player player)
    {
        if (!player.IsCurrent || !player.IsLoaded)
            return;
        Statistics.PlayerLevel = player.level;
        ReportDay(player);
    }

    static void ReportDay(Player player) => Statistics.SetEvent(StatEvent.LOGIN, new StatParameter("day", player.DaysPlayed.ToString()));
}
