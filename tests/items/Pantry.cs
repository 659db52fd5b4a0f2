namespace Cloverfold.Tests;

/// <summary>A small economy for tests: a barn for 20, a shed for 10, and a gem for every 10 coins of worth.</summary>
static class Pantry
{
    const string Items = """
        !ItemDatabase
        Tags: [ barn, shed, sweet, rare ]
        RarityTags: [ 2, 3 ]
        categories: { money: { IsCurrency: true }, goods: {} }
        entries:
          coin: { id: 1, category: money, BasicPrice: 1, Weight: Weightless }
          gem: { id: 2, category: money, BasicPrice: 10, Weight: Weightless }
          star: { id: 3, category: money, Weight: Weightless }
          wheat: { id: 4, category: goods, BasicPrice: 2, TagMask: barn }
          cake: { id: 5, category: goods, BasicPrice: 30, TagMask: barn sweet rare, Level: 3 }
          log: { id: 6, category: goods, BasicPrice: 10, TagMask: shed }
          axe: { id: 7, category: goods, BasicPrice: 10, Weight: Weightless }
          energy: { id: 8, category: goods, BasicPrice: 10, Weight: Weightless }
          seeds: { id: 9, category: goods, TagMask: barn sweet, Weight: SingleSlot }
        basicCurrency: coin
        bankCurrency: gem
        exp: star
        """;

    const string Game = """
        Delay: {}
        Clocks: {}
        GamePricing:
          TimeToGems: [ { Value: 60, Price: 1 }, { Value: 3600, Price: 10 }, { Value: 86400, Expression: V / 3600 * 15 } ]
          SettingsExpressions: [ { Entry: ItemDatabase/cake, Expression: X * 2 } ]
          CoinToGems: [ { Value: 1, Expression: ceil(V / 10) } ]
        children:
          Player:
            Player: {}
            children:
              Items:
                PlayerItems:
                  Storages:
                    - { StorageName: barn, baseCapacity: 20, Filters: [ { TagInclude: barn } ] }
                    - { StorageName: shed, baseCapacity: 10, Filters: [ { TagInclude: shed } ] }
        """;

    public static PlayerItems Inventory => PlayerItems.Current;

    /// <summary>The warnings and errors so far.</summary>
    public static List<string> Logged { get; } = [];

    /// <summary>Starts a new profile at noon.</summary>
    /// <param name="changes">YAML that is merged over the object which carries the services and the player.</param>
    /// <param name="files">More content, as paths and texts in turn.</param>
    public static void Open(string changes = "", params string[] files)
    {
        EngineLog.Written += (text, _, level) =>
        {
            if (level != LogLevel.Log)
                Logged.Add(text);
        };
        FrameTime.Zone = TimeZoneInfo.Utc;
        FrameTime.UtcNow = new DateTime(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        Content.Open(["databases/items.yaml", Items, "pantry.yaml", Game, "game.yaml", "use: pantry\n" + changes, .. files]);
        AssetStore.Load<SceneObject>("game").Clone(null, active: true);
        WaitForLoad();
        Assert.Equal("", Content.Told);
    }

    /// <summary>Saves, moves the clock while the profile is unloaded, and loads it again.</summary>
    public static void Reload(double secondsAway = 0)
    {
        Player.Current.Save(true);
        Player.Current.Unload();
        Pass(secondsAway);
        Player.Current.Load();
        WaitForLoad();
    }

    /// <summary>Loads a profile with that text as the inventory's section.</summary>
    public static void LoadInventory(string section)
    {
        Player.Current.Save(true);
        Player.Current.Load(new Dictionary<string, string>(Player.GetLastLoadedProfile()) { ["it"] = section });
        WaitForLoad();
    }

    /// <summary>Moves the clock and lets the scheduler react.</summary>
    public static void Pass(double seconds)
    {
        FrameTime.UtcNow = FrameTime.UtcNow.AddSeconds(seconds);
        Play.Wait(0.2f);
    }

    public static ItemData Kind(string name) => ItemDatabase.Get(name);

    public static double Count(string name) => Inventory.ItemCount(name);

    /// <summary>Reads amounts such as "wheat 2, gem 1".</summary>
    public static List<Item> Amounts(string text) =>
    [
        .. text.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(static part =>
            new Item(Kind(part.Split(' ')[0]), double.Parse(part.Split(' ')[1], System.Globalization.CultureInfo.InvariantCulture))),
    ];

    public static void Give(string amounts) => Assert.True(Inventory.AddItems(Amounts(amounts), null, ProcessMethod.NoCheck));

    public static void Take(string amounts) => Assert.True(Inventory.RemoveItems(Amounts(amounts)));

    /// <summary>Everything that the player owns, in the database's order and in the form that <see cref="Amounts"/> reads.</summary>
    public static string Owned() => string.Join(", ",
        ItemDatabase.EnumerateEntries().ToList().FindAll(static item => Inventory.ItemCount(item) != 0).ConvertAll(static item => $"{item} {Inventory.ItemCount(item)}"));

    static void WaitForLoad()
    {
        var isDone = false;
        Action<Player, bool> onFinished = (_, _) => isDone = true;
        Player.OnLoadFinished += onFinished;
        for (var frame = 0; !isDone; frame++)
        {
            Assert.True(frame < 600, "The profile did not load.");
            Play.Frames(1);
        }
        Player.OnLoadFinished -= onFinished;
        Assert.True(Player.Current.Loaded, Player.Current.LastLoadError);
        Play.Frames(2);
    }

    /// <summary>An external storage that gives what it holds, and takes only what a test puts on it.</summary>
    public sealed class Board : IExternalStorage
    {
        readonly ItemList items = [];

        public Board(string amounts = "", bool isReachable = true)
        {
            IsReachable = isReachable;
            items.Add(Amounts(amounts));
            ExternalStorageManager.Instance.AddStorage(this);
        }

        public event Action<IExternalStorage, Item> OnElementAdded, OnElementRemoved;

        public bool IsReachable { get; }

        public bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject) => false;
        public bool CanRemove(Item item) => IsReachable && items.Contains(item, false);

        public bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject)
        {
            items.Add(item);
            OnElementAdded?.Invoke(this, item);
            return true;
        }

        public bool Remove(Item item)
        {
            if (!items.Remove(item))
                return false;
            OnElementRemoved?.Invoke(this, item);
            return true;
        }

        public void Clear() => items.Clear();
        public IEnumerator<Item> GetEnumerator() => items.GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
