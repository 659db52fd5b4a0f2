/*
 * Subscribes to the promotion events at start, with handlers that choose an icon or a banner event
 * name by the picture's kind.
 */
namespace Vantor.SDK;

/// <summary>Reports shown pictures, opened store pages and paid installs to the statistics.</summary>
public static class BannerEvents
{
    [AtStart(StartPhase.AfterFirstScene)]
    public static void SubscribeEvents()
    {
        BannerButton.OnShow += Reporter(StatEvent.ICON_SHOW, StatEvent.BANNER_SHOW);
        BannerRouter.OnOpenStore += Reporter(StatEvent.ICON_STORE, StatEvent.BANNER_STORE);
        BannerReward.OnRewardCollected += Reporter(StatEvent.ICON_INSTALL, StatEvent.BANNER_INSTALL);
        BannerRouter.OnOpenGame += Reporter(StatEvent.ICON_GAME, StatEvent.BANNER_GAME);
    }

    static Action<PromoType, string> Reporter(string iconEvent, string bannerEvent) => (kind, fileCode) =>
    {
        // The switch is read when an event is raised, so the subscription can precede the choice
        // of source. Kinds other than Icon count as banners.
        if (BannerRouter.UseStatistics)
            Statistics.SetEvent(kind == PromoType.Icon ? iconEvent : bannerEvent, fileCode);
    };
}
