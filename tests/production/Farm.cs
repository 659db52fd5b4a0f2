namespace Cloverfold.Tests;

/// <summary>Plays production in the real valley, with a clock that follows the frames.</summary>
static class Farm
{
    public static void Open(int level = 1, string scene = "valley")
    {
        FrameTime.UtcNow = new DateTime(2025, 5, 5, 10, 0, 0, DateTimeKind.Utc);
        Valley.Open(scene);
        Player.Current.level = level;
    }

    /// <summary>Moves the clock on and lets the queues catch up.</summary>
    public static void Skip(int seconds)
    {
        FrameTime.UtcNow += TimeSpan.FromSeconds(seconds);
        Play.Frames(1);
        PlayerEntities.Current.ForceUpdate();
    }

    public static ItemData Good(string item) => ItemDatabase.Get(item);

    public static double Owned(string item) => PlayerItems.Current.ItemCount(item);

    public static void Give(string item, double count) => PlayerItems.Current.AddItem(Good(item), count, null, ProcessMethod.NoCheck, DisplayType.Hidden);

    /// <summary>Fills the barn with hay until it has only this much room left.</summary>
    public static void FillBarn(int roomLeft)
    {
        var barn = PlayerItems.Current.GetStorage("barn");
        Give("hay", barn.Capacity - barn.CurrentWeight - roomLeft);
    }

    public static EntityProducer Build(string type, Vector3? near = null) => (EntityProducer)Valley.Create(type, near);

    public static Vector2 CellOf(string item) => SimulatedPlayer.PlaceOf(UIFeedBase.GetItemObject(item == null ? null : Good(item), false));

    public static Vector2 PlaceOf(EntityBase entity) => World.OnScreen(entity.Position);

    /// <summary>Drags a cell from one point to the next, each in a single frame, and lets go in the frame in which it reaches the last.</summary>
    public static void Stroke(string item, params EntityBase[] corners)
    {
        Play.Press(CellOf(item));
        foreach (var corner in corners[..^1])
            Play.MoveTo(PlaceOf(corner));
        Pointer.Simulate(PlaceOf(corners[^1]), corners.Length == 1);
        Play.Frames(1);
        Play.Release();
    }

    /// <summary>The waiting products, as in "bread x1, bun x2".</summary>
    public static string Waiting(ComponentJobQueueData queue) => string.Join(", ", Array.ConvertAll(queue.GetDrop(), drop => (Item)drop));

    public static List<EntityDrop> Products(params (string Item, double Count)[] products) =>
        [.. Array.ConvertAll(products, product => new EntityDrop(Good(product.Item), product.Count))];
}
