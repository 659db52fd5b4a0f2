namespace Vantor.SDK;

/// <summary>Starts a fresh pass when a season opens, and ends it when the season closes.</summary>
public class PlayerPasses : PlayerStored<PlayerPasses>
{
    public new const string NameShort = "sp", NameFull = "Passes";

    const string ActiveKey = "asp", EndedKey = "end";
    const int MostEnded = 8;

    readonly Dictionary<string, PassData> cachedPasses = [];
    readonly List<SeasonPass> activePasses = [];

    // What became of the last ended passes, the latest last, by the runs of their seasons. If the clock was wrong, they go on.
    readonly OrderedDictionary<string, JsonObject> endedPasses = [];

    /// <summary>Also raised for a pass that is restored from the saved game.</summary>
    public static event Action<SeasonPass> OnOpened;

    public static event Action<SeasonPass> OnClosed, OnPurchased;
    public static event Action<SeasonPass, double> OnChanged;
    public static event Action<SeasonPass, int> OnLevelUp;
    public static event Action<SeasonPass, PassReward> OnRewarded;

    /// <summary>The first running pass, or null.</summary>
    public SeasonPass SeasonPass => activePasses.First();

    public IReadOnlyList<SeasonPass> SeasonPasses => activePasses;

    /// <summary>The definitions by the names of their seasons.</summary>
    public IReadOnlyDictionary<string, PassData> CachedData
    {
        get
        {
            if (cachedPasses.Count == 0)
                foreach (var data in PassDatabase.EnumerateEntries())
                    if (!cachedPasses.TryAdd(data.seasonName, data))
                        EngineLog.Error($"The season \"{data.seasonName}\" has two passes. {data.ObjectName} is left out.", data);
            return cachedPasses;
        }
    }

    public SeasonPass GetSeasonPass(string seasonName) => activePasses.FindLast(pass => pass.Name == seasonName);
    public SeasonPass GetSeasonPass(PassData passData) => activePasses.FindLast(pass => pass.Data == passData);
    public SeasonPass GetSeasonPass(int id) => activePasses.FindLast(pass => pass.ID == id);

    public void ActivatePass(PassData passData) => ActivatePass(new SeasonPass(passData));
    public void ActivatePass(JsonObject json) => ActivatePass(new SeasonPass(json));

    public void ActivatePass(SeasonPass seasonPass)
    {
        if (seasonPass.Data == null)
        {
            seasonPass.Dispose();
            return;
        }

        activePasses.Add(seasonPass);
        seasonPass.OnChanged += count => OnChanged.Execute(seasonPass, count);
        seasonPass.OnLevelUp += level => OnLevelUp.Execute(seasonPass, level);
        seasonPass.OnPurchased += () => OnPurchased.Execute(seasonPass);
        seasonPass.OnRewarded += reward => OnRewarded.Execute(seasonPass, reward);
        OnOpened.Execute(seasonPass);
    }

    public void DeactivatePass(SeasonPass seasonPass)
    {
        var (items, data) = (PlayerItems.Current, seasonPass.Data);
        if (data.removeOnClosed && items.GetItem(data.itemId) is { } points)
        {
            items.RemoveItem(points, null, DisplayType.Hidden);
            if (data.replacementId >= 0)
                items.AddItem(data.replacementId, points.Count, null, ProcessMethod.NoCheck, DisplayType.DoNotShow);
        }
        var key = SeasonManager.KeyOfRun(seasonPass.Name, seasonPass.Season?.LastClosing ?? 0);
        endedPasses.Remove(key);
        endedPasses[key] = seasonPass.Serialize();
        if (endedPasses.Count > MostEnded)
            endedPasses.RemoveAt(0);
        OnClosed.Execute(seasonPass);
        seasonPass.Dispose();
        activePasses.Remove(seasonPass);
    }

    public override JsonObject Serialize()
    {
        var ended = new JsonObject();
        foreach (var (key, pass) in endedPasses)
            ended[key] = pass;
        return new()
        {
            [ActiveKey] = new JsonArray([.. activePasses.ConvertAll(static pass => pass.Serialize())]),
            [EndedKey] = ended,
        };
    }

    public override void Deserialize(JsonObject _data)
    {
        Unload();
        foreach (var element in _data.Get<JsonArray>(ActiveKey) ?? [])
            if (element is JsonObject json)
                ActivatePass(json);
        foreach (var (key, pass) in _data.Get<JsonObject>(EndedKey) ?? [])
            if (pass is JsonObject json)
                endedPasses[key] = json;
    }

    public override void OnActivated()
    {
        SeasonManager.OnInitialized += OnSeasonManagerInitialized;
        if (SeasonManager.AreKnown)
            OnSeasonManagerInitialized();
    }

    public override void OnDeactivated()
    {
        SeasonManager.OnInitialized -= OnSeasonManagerInitialized;
        Unload();
    }

    public override void Unload()
    {
        SeasonManager.OnOpened -= OnSeasonOpened;
        SeasonManager.OnClosed -= OnSeasonClosed;
        foreach (var pass in activePasses)
            pass.Dispose();
        activePasses.Clear();
        endedPasses.Clear();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        OnDeactivated();
    }

    // The changes that the manager has found during the load were announced before this component listened.
    void OnSeasonManagerInitialized()
    {
        if (Player.Active != Player.Current || !Player.IsCurrent)
            return;
        var seasons = SeasonManager.Active;
        // A saved pass of a season that has only now opened is from an earlier year.
        for (var i = activePasses.Count - 1; i >= 0; i--)
            if (!seasons.IsOpened(activePasses[i].Name) || seasons.IsJustOpened(activePasses[i].Name))
                DeactivatePass(activePasses[i]);
        for (var i = seasons.OpenedSeasons.Count - 1; i >= 0; i--)
            if (seasons.OpenedSeasons[i] is { IsOpened: true } season && GetSeasonPass(season.Name) == null)
                OnSeasonOpened(season);

        SeasonManager.OnOpened += OnSeasonOpened;
        SeasonManager.OnClosed += OnSeasonClosed;
    }

    void OnSeasonOpened(Season season)
    {
        if (CachedData.TryGetValue(season.Name, out var data))
            ActivatePass(endedPasses.Remove(SeasonManager.KeyOfRun(season.Name, season.unixClosing), out var ended) ? new SeasonPass(ended) : new SeasonPass(data));
    }

    void OnSeasonClosed(Season season)
    {
        if (GetSeasonPass(season.Name) is { } pass)
            DeactivatePass(pass);
    }
}
