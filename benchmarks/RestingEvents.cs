namespace Cloverfold.Bench;

static class RestingEvents
{
    [Figure("a frame with 1,000 resting events", 0.05, "ms")]
    static double Frame()
    {
        var bench = AssetStore.Load<SceneObject>("valley/events/bench");
        for (var i = 0; i < 1000; i++)
        {
            // Without a map and without pictures, only the event itself is left to measure.
            var copy = bench.Clone(null, active: false);
            EngineObject.DestroyNow(copy.Get<MapCollider>());
            while (copy.Transform.ChildCount > 0)
                EngineObject.DestroyNow(copy.Transform.Child(0).SceneObject);
            copy.SetActive(true);
            // No profile is loaded, so nothing else selects a page.
            copy.Get<Event>().ChangePage(copy.Get<Event>().Pages[0]);
        }
        for (var i = 0; i < 60; i++)
            GameLoop.Frame(1 / 60f);
        return 1000 * Median.Run(200, static () => GameLoop.Frame(1 / 60f));
    }
}
