/*
 * Times Statistics.SetEvent with two handlers on one hub object, both of which support the event's
 * tag. The hub stays inactive until it is complete; then frames run until the analytics platform
 * reports success.
 */
namespace Cloverfold.Bench;

static class Analytics
{
    [Figure("reporting an event to the analytics log and the statistics server", 5, "µs")]
    static double Report()
    {
        // No request is made: the hub sends only when its timer ends.
        NetworkConfig.StandInServer = "http://127.0.0.1:1/";
        var hub = new SceneObject("Statistics");
        hub.SetActive(false);
        hub.Add<StatisticsHandleAnalytics>().supportedTags.Add(StatEvent.GEM);
        hub.Add<StatisticsHandleVantor>().supportedTags.Add(StatEvent.GEM);
        hub.Add<AnalyticsPlatformController>();
        hub.Add<Statistics>();
        hub.SetActive(true);
        while (!AnalyticsPlatformController.IsInitializationSuccessful)
            GameLoop.Frame(0.01f);

        const int events = 1000;
        // The time of 1,000 events in seconds becomes µs for one: 0.003 s gives 3 µs.
        return Median.Run(20, () =>
        {
            for (var i = 0; i < events; i++)
                Statistics.SetEvent(StatEvent.GEM, "speedup");
        }) * 1e6 / events;
    }
}
