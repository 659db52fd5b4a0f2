namespace Vantor.SDK;

/// <summary>Knows the maker's other games, keeps their pictures in a cache, and picks the one that a banner or an icon shows.</summary>
public partial class BannerRouter : SceneComponent
{
    const string SaveKey = "tarnel", OlderPreference = "tarnel3";

    static readonly List<(Func<bool> IsSupported, Func<IBRSource> Create)> sourceKinds = [];
    static IBRSource _source;

    [Description("the level at which missing pictures are fetched once more")]
    public byte minLevel = 2;

    [Description("what the player gets for each promoted game that was tapped and then installed")]
    public List<Item> InstallRewards = [];

    readonly List<GamePromo> _games = [];
    bool _initialized;

    public static event Action OnInitialized;

    /// <summary>Raised after a downloaded picture was handed to the cache, even if the cache refused it.</summary>
    public static event Action<LoadedBase> OnFileLoaded;

    /// <summary>Raised with the kind and the file code of the picture on the first tap on a game that is not installed.</summary>
    public static event Action<PromoType, string> OnOpenStore;

    /// <summary>Meant for the start of an installed game. It is never raised, since a tap always opens the store page.</summary>
    public static event Action<PromoType, string> OnOpenGame { add { } remove { } }

    public static BannerRouter Instance { get; private set; }
    public static bool UseStatistics => _source is { UseStatistics: true };

    /// <summary>Whether some game has both an icon and a banner in the cache.</summary>
    public static bool Initialized
    {
        get => Instance != null && Instance._initialized;
        private set
        {
            var isNew = value && !Instance._initialized;
            Instance._initialized = value;
            if (!isNew)
                return;
            LogIt("Initialized!");
            OnInitialized.Execute();
        }
    }

    /// <summary>Whether the player has tapped a game that has not been found installed yet.</summary>
    public bool IsAwaitingInstall => _games.Exists(static game => game.Clicked && !game.Rewarded);

    /// <summary>Adds a kind of source. Call it before the router is created; the first supported kind is used.</summary>
    public static void RegisterSource<T>() where T : IBRSource, new() => sourceKinds.Add((T.IsSupported, static () => new T()));

    public static void GetRandomBanner(out GamePromo game, out LoadedBase picture) => GetRandom(PromoType.Landscape, out game, out picture);

    public static void GetRandomIcon(out GamePromo game, out LoadedBase picture) => GetRandom(PromoType.Icon, out game, out picture);

    /// <summary>Picks a game by weight, and one of its cached pictures. Both are null when there is nothing to show.</summary>
    public static void GetRandom(PromoType kind, out GamePromo game, out LoadedBase picture)
    {
        (game, picture) = (null, null);
        if (!Initialized || Instance._games.FindAll(known => known.PromoReady(kind)) is not { Count: > 0 } candidates)
            return;
        candidates.Sort(static (a, b) => (a.LastShownTime, a.Percent).CompareTo((b.LastShownTime, b.Percent)));
        var (sum, lines) = (0f, "");
        foreach (var candidate in candidates)
        {
            sum += candidate.Percent;
            lines += $"{candidate.Name} t:{candidate.LastShownTime} p:{candidate.Percent} \r\n";
        }
        // The last quarter of the weights is never reached, and that is where the games shown most recently are.
        var threshold = sum * Dice.Value * 0.75f;
        LogIt($"Max: {sum} Random: {threshold}");
        for (var i = 0; i < candidates.Count && threshold >= 0; i++)
        {
            game = candidates[i];
            threshold -= game.Percent;
        }
        LogIt($"random: {game.Name} \r\n sorted: \r\n{lines}");
        picture = game.RandomPromo(kind);
    }

    /// <summary>Finds the game of exactly that name, if it has a cached landscape picture.</summary>
    public static void GetBanner(string gameName, out GamePromo game, out LoadedBase picture)
    {
        game = Instance == null ? null : Instance._games.Find(known => known.Name == gameName && known.PromoReady(PromoType.Landscape));
        picture = game?.RandomPromo(PromoType.Landscape);
    }

    /// <summary>Opens the game's store page, and notes the first tap for the install reward.</summary>
    public static void Click(GamePromo game, LoadedBase picture)
    {
        if (game == null)
            return;
        if (!game.Rewarded && !game.Installed && !game.Clicked && picture != null)
        {
            game.SetClicked(picture);
            OnOpenStore.Execute(picture.PromoType, picture.Name);
        }
        // The link comes from the server, and the system would start a program for other kinds of address.
        if (Uri.TryCreate(game.StoreLink, UriKind.Absolute, out var link) && link.Scheme is "http" or "https" or "market")
            ExternalAppTools.OpenAppOrLink(game.Bundle, game.StoreLink);
        else
            LogIt($"Error: the store link of {game.Name} is no web or store address");
    }

    /// <summary>A text that contains "Error" is logged as an error.</summary>
    public static void LogIt(string text)
    {
        if (!string.IsNullOrEmpty(text))
            GlobalLog.Send(text, LogSource.BannerRouter, text.Contains("Error") ? LogLevel.Error : LogLevel.Log);
    }

    public GamePromo GetGame(int id, bool create = false)
    {
        var game = _games.Find(known => known.GameID == id);
        if (game == null && create)
            _games.Add(game = new GamePromo(id));
        return game;
    }

    /// <summary>Applies a configuration or a saved section. Games that it does not list, or gives no weight, are removed.</summary>
    public void Deserialize(JsonObject document)
    {
        if (document.Get<JsonArray>("data") is not { Count: > 0 } entries)
            return;
        _games.ForEach(static game => game.Percent = 0);
        foreach (var element in entries)
            if (element is JsonObject entry && entry.ContainsKey("game_id"))
                GetGame(entry.Get<int>("game_id"), true).Deserialize(entry);
        foreach (var game in _games)
            if (game.Percent == 0)
                game.Delete();
        _games.RemoveAll(static game => game.Percent == 0);
    }

    public JsonObject Save(Player player)
    {
        if (player == null || !player.IsCurrent)
            return null;
        if (PlayerPrefs.HasKey(OlderPreference))
            PlayerPrefs.DeleteKey(OlderPreference);
        LogIt(" Saved to Prefs ");
        return new JsonObject { ["data"] = GamePromo.SerializeReversed(_games) };
    }

    /// <summary>A saved section fills an empty list. Once there are games, it only says which of them this player has tapped and been paid for.</summary>
    public void Load(Player player, JsonObject section)
    {
        if (player == null || !player.IsCurrent)
            return;
        if (_games.Count == 0)
        {
            Deserialize(section);
            return;
        }
        _games.ForEach(static game => game.Installed = game.Rewarded = game.Clicked = false);
        foreach (var element in section.Get<JsonArray>("data") ?? [])
            if (element is JsonObject entry)
                GetGame(entry.Get<int>("game_id"))?.ReadPlayerState(entry);
    }

    protected override void WhenCreated()
    {
        if (Instance != null)
        {
            Destroy(SceneObject);
            return;
        }
        Instance = this;
        Player.OnLevelUp += OnPlayerLevelUp;
        Delay.OnPaused += OnPaused;
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Save, Load);
        _source = sourceKinds.Find(static kind => kind.IsSupported()).Create?.Invoke();
        LogIt(_source == null ? "Создаем дефолтный экземпляр" : "Создаем экземпляр: " + _source.GetType().Name);
        _source ??= new VantorBRDataSource();
    }

    protected override void WhenStarted()
    {
        if (Instance == this)
            LoadConfig();
    }

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(Instance, this))
            return;
        Instance = null;
        Player.OnLevelUp -= OnPlayerLevelUp;
        Delay.OnPaused -= OnPaused;
        PlayerData.SerializationUnsubscribe(SaveKey);
    }

    void OnPaused(bool isPaused)
    {
        if (!isPaused)
            CheckRewards();
    }

    void OnPlayerLevelUp(Player player)
    {
        if (Player.Current == null || Player.Current.level < minLevel)
            return;
        Player.OnLevelUp -= OnPlayerLevelUp;
        LoadBanners();
    }
}
