namespace Cloverfold.Bench;

/// <summary>A farm of 2,000 entities. 500 of them have a running job and a waiting one.</summary>
static class Entities
{
    const int Count = 2000, Working = 500, Hour = 3600;
    const float delta = 1 / 60f;

    [Figure("2,000 entities: a frame without a tick", 0.1, "ms")]
    static double Frame()
    {
        EntityBase.OnVisibilityConfirm += static _ => false;
        return FrameWithViews();
    }

    /// <summary>
    /// Here the 500 bakeries also move and smoke. The figures of the finished farm add what a camera costs. A farm is open for minutes, so what
    /// counts is code that the runtime has optimised, which takes it some hundred frames.
    /// </summary>
    [Figure("2,000 entities: a frame with their views, none of them on the screen", 0.1, "ms")]
    static double FrameWithViews()
    {
        Open();
        return 1000 * Median.Run(5000, static () => GameLoop.Frame(delta));
    }

    [Figure("2,000 entities: bytes allocated in a frame without a tick", 0, "B")]
    static double Bytes()
    {
        Open();
        return Median.Of(31, static () => Allocated.ByRun(1, static () => GameLoop.Frame(delta)));
    }

    [Figure("2,000 entities: the pass of each second", 0.5, "ms")]
    static double Second() => 1000 * Median.Run(200, Open().ForceUpdate);

    [Figure("2,000 entities: writing", 15, "ms")]
    static double Write()
    {
        var store = Open();
        return 1000 * Median.Run(30, () => store.SerializeScene().ToJson());
    }

    [Figure("2,000 entities: loading", 150, "ms")]
    static double Load() => LoadAfter(TimeSpan.Zero);

    [Figure("2,000 entities: loading after a year away", 150, "ms")]
    static double LoadAfterYear() => LoadAfter(TimeSpan.FromDays(365));

    static double LoadAfter(TimeSpan away)
    {
        var store = Open();
        var saved = store.SerializeScene().ToJson();
        var later = DateTime.UtcNow + away;
        FrameTime.UtcNow = later;
        Unload();
        var isDone = false;
        var time = Median.Run(3, () =>
        {
            store.DeserializeScene(JsonObject.FromJson(saved));
            store.Deserialize(null);
            // The store also holds the entities that every player has.
            var bakeries = store.GetEntities(EntityDatabase.Get("bakery"));
            isDone = bakeries.Count + store.GetEntities(EntityDatabase.Get("bench")).Count == Count
                && bakeries[0].GetData<ComponentJobQueueData>().GotJob() == (away == TimeSpan.Zero);
        }, Unload);
        return isDone ? 1000 * time : double.NaN;

        void Unload()
        {
            store.Unload();
            GameLoop.Frame(delta);
        }
    }

    static PlayerEntities Open()
    {
        var isLoaded = Player.OnLoadFinishedAsync();
        while (!isLoaded.IsCompleted)
            GameLoop.Frame(delta);
        var flour = ItemDatabase.Get("flour").ID;
        for (var i = 0; i < Count; i++)
        {
            var entity = EntityBase.Create(EntityDatabase.Get(i < Working ? "bakery" : "bench"), new Vector3(i % 50 * 3, 0, i / 50 * 3));
            entity.ViewObjectCreate();
            for (var job = 0; job < 2 && i < Working; job++)
                entity.GetData<ComponentJobQueueData>().AddJob(Hour, flour, 1);
        }
        for (var i = 0; i < 90; i++)
            GameLoop.Frame(delta);
        return PlayerEntities.Current;
    }
}
