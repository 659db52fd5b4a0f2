namespace Cloverfold.Bench;

static class Orders
{
    const float delta = 1 / 30f;

    /// <summary>The clock moves on before each order, so it is worked out anew which goods the farm can make, and their weights.</summary>
    [Figure("generating an order from all goods, nothing cached", 0.2, "ms")]
    static double Generate()
    {
        OpenValley();
        Player.Current.level = 30;
        var row = 0;
        foreach (var type in EntityDatabase.EnumerateEntries())
            if (type.SerializedBahaviour is EntityYard || type.dataList.FirstOfType<ComponentJobQueueData>() is { RecipeList.Count: > 0 })
                EntityBase.Create(type, new Vector3(200, 0, 200 + 5 * row++));
        foreach (var ruin in PlayerEntities.Current.GetEntities(static entity => entity.IsRuined))
            ComponentRepairable.MakeRepaired(ruin);
        Frames(5);
        var post = TaskDatabase.Get("post");
        // The music box waits for its quest.
        foreach (var group in post.RequestList.SourceList)
            if (group.GetItems().Find(static good => !good.CanBeProduced(Player.Current) && good.ObjectName != "music-box") is var missing && missing != null)
                throw new InvalidOperationException($"The farm cannot make {missing}.");
        MoveOn();
        return 1000 * Median.Run(300, () => post.Generate(), MoveOn);
    }

    /// <summary>A farm has one. The first frames, whose code the runtime has not optimised yet, do not count.</summary>
    [Figure("200 waiting post yards: what they add to a frame, without drawing", 0.08, "ms")]
    static double Waiting()
    {
        OpenValley();
        MedianFrame();
        var without = MedianFrame();
        for (var i = 0; i < 200; i++)
            EntityBase.Create(EntityDatabase.Get("post-yard"), new Vector3(200 + 3 * i, 0, 200));
        Frames(300);
        return Math.Max(0, MedianFrame() - without);
    }

    static void MoveOn()
    {
        FrameTime.UtcNow += TimeSpan.FromSeconds(5);
        GameLoop.Frame(delta);
    }

    static void OpenValley()
    {
        App.Window = new HeadlessWindow();
        FrameTime.UtcNow = new DateTime(2025, 5, 5, 10, 0, 0, DateTimeKind.Utc);
        SceneStore.Load("valley");
        Frames(150);
    }

    static double MedianFrame() => 1000 * Median.Run(5000, static () => GameLoop.Frame(delta));

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            GameLoop.Frame(delta);
    }
}
