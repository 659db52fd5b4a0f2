namespace Vantor.SDK;

/// <summary>Reports watched advertisements and their revenue, and a new player's total revenue after the first hours and days.</summary>
static class AdEvents
{
    const int SeriesOver = 9;

    // The milestones: the number that is saved, the day index from which it is due, and its event.
    static readonly (int Day, int DueFrom, StatEvent Event)[] StatDays =
    [
        (-1, 0, StatEvent.AD_REVENUE_D0_EARLY),
        (0, 1, StatEvent.AD_REVENUE_D0),
        (1, 3, StatEvent.AD_REVENUE_D1),
        (3, 7, StatEvent.AD_REVENUE_D3),
        (7, 8, StatEvent.AD_REVENUE_D7),
    ];

    // Below 0 the series is off for this profile.
    static double _cumulative_ad_revenue_usd = -1;
    // The next milestone to report.
    static int _curDayAcc;

    static bool IsSumming => _cumulative_ad_revenue_usd > -0.001;

    /// <summary>The days played; -1 for a new profile and in the first four hours of the first day.</summary>
    static int CurrentDay
    {
        get
        {
            if (Player.Current == null || Player.Current.IsNewProfile)
                return -1;
            if (Player.Current.DaysPlayed > 0)
                return Player.Current.DaysPlayed;
            return 24 - (Player.DateChangeTime - Clocks.DateTimeNow).TotalHours < 4 ? -1 : 0;
        }
    }

    [AtStart(StartPhase.AfterFirstScene)]
    static void Subscribe()
    {
        PlayerData.SerializationSubscribe<JsonObject>("ads_rev", Serialize, Deserialize);
        Player.OnAfterLoaded += OnAfterLoaded;
        Delay.OnPaused += OnPaused;
        AdsVantor.OnVideoShown += OnAdShown;
        AdsVantor.OnVideoPaid += SetRevenueEvent;
        InterstitialsVantor.OnInterPaid += SetRevenueEvent;
        AdsVantor.OnTotalAdsWatched += count => Statistics.SetEvent(StatEvent.EVENT, StatEvent.AD.Value + count);
        InterstitialsVantor.OnInterShown += OnAdShown;
    }

    static JsonObject Serialize(Player player) =>
        player.IsCurrent && _curDayAcc <= 7 && _cumulative_ad_revenue_usd >= 0
            ? new JsonObject { ["rev"] = _cumulative_ad_revenue_usd, ["day"] = _curDayAcc }
            : null;

    static void Deserialize(Player player, JsonObject data)
    {
        (_cumulative_ad_revenue_usd, _curDayAcc) = (player.IsNewProfile ? 0 : -1, -1);
        if (player.IsNewProfile || data == null || !player.IsCurrent)
            return;
        (_cumulative_ad_revenue_usd, _curDayAcc) = (data.Get("rev", -1.0), data.Get("day", -1));
        SendCommulated();
    }

    static void OnAfterLoaded(Player player, bool isFirst)
    {
        if (player.IsCurrent && player.IsNewProfile && _cumulative_ad_revenue_usd < 0)
            _cumulative_ad_revenue_usd = 0;
    }

    static void OnPaused(bool paused)
    {
        if (paused)
            SendCommulated();
    }

    static void OnAdShown(bool isWatched, string type, string network)
    {
        if (isWatched)
            Statistics.SetEvent(StatEvent.AD, type, network);
    }

    static void SetRevenueEvent(AdInfo info)
    {
        var before = _cumulative_ad_revenue_usd;
        if (IsSumming)
            _cumulative_ad_revenue_usd += info.Revenue;
        GlobalLog.Send($"[AD_REVENUE] paid callback platform={info.Platform}; source={info.Source}; format={info.Format}; "
            + $"unit={info.UnitName}; revenue={info.Revenue}; currency={info.Currency}; "
            + $"cumulative_before={before}; cumulative_after={_cumulative_ad_revenue_usd}", LogSource.Ads);
        Statistics.SetEvent(StatEvent.REVENUE,
            new StatParameter("ad_platform", info.Platform),
            new StatParameter("ad_source", info.Source),
            new StatParameter("ad_format", info.Format),
            new StatParameter("ad_unit_name", info.UnitName),
            new StatParameterDouble("value", info.Revenue),
            new StatParameter("currency", info.Currency));
        SendCommulated();
    }

    /// <summary>Reports every milestone that has become due.</summary>
    static void SendCommulated()
    {
        var next = Array.FindIndex(StatDays, milestone => milestone.Day == _curDayAcc);
        if (!IsSumming || next < 0)
            return;
        for (var day = CurrentDay; next < StatDays.Length && day >= StatDays[next].DueFrom; next++)
            Statistics.SetEvent(StatDays[next].Event,
                new StatParameterDouble("value", _cumulative_ad_revenue_usd),
                new StatParameter("currency", "USD"),
                new StatParameterDouble("level", Player.Current == null ? 0 : Player.Current.level),
                new StatParameterDouble("time", Clocks.time));
        if (next < StatDays.Length)
            _curDayAcc = StatDays[next].Day;
        else
            (_cumulative_ad_revenue_usd, _curDayAcc) = (-1, SeriesOver);
    }
}
