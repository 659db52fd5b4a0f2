namespace Vantor.SDK;

/// <summary>A running pass: the points collected, the levels reached and the rewards claimed.</summary>
public sealed class SeasonPass : ISerializable<JsonObject>, IDisposable
{
    IGoodsBundle goodBundle;
    bool isPurchased;
    double currentCount;

    // The free rewards of all levels, followed by the paid ones.
    bool[] receivedRewards = [];

    public SeasonPass(int id) : this(PassDatabase.Get(id)) { }

    public SeasonPass(PassData data)
    {
        SetData(data);
        Initialize();
    }

    public SeasonPass(JsonObject json)
    {
        Deserialize(json);
        Initialize();
    }

    public event Action OnPurchased;

    /// <summary>Raised with the new number of points.</summary>
    public event Action<double> OnChanged;

    /// <summary>Raised with the new number of reached levels, once for each gain.</summary>
    public event Action<int> OnLevelUp;

    public event Action<PassReward> OnRewarded;

    /// <summary>Raised after a purchase, a new level and a claimed reward, each of which changes what the player may claim.</summary>
    public event Action OnRewardsChanged;

    /// <summary>Null for a saved pass that no longer exists.</summary>
    public PassData Data { get; private set; }

    public int ID => Data == null ? -1 : Data.ID;
    public string Name => Data.seasonName;
    public Season Season { get; private set; }
    public ItemData ItemData => ItemDatabase.Get(Data.itemId);
    public PassLevel[] Levels => Data == null ? [] : Data.Levels;
    public int MaxLevel => Levels.Length;
    public double MaxCount => Levels is [.., var last] ? last.ItemCount : 0;

    /// <summary>The number of levels reached.</summary>
    public int CurrentLevel { get; private set; }

    public double CurrentCount
    {
        get => currentCount;
        set
        {
            if (value == currentCount || currentCount == MaxCount)
                return;
            currentCount = Math.Min(value, MaxCount);
            OnChanged.Execute(currentCount);
            if (GetCurrentLevel() is var level && level == CurrentLevel)
                return;
            CurrentLevel = level;
            OnLevelUp.Execute(level);
            OnRewardsChanged.Execute();
        }
    }

    public bool IsPurchased
    {
        get => isPurchased;
        set
        {
            if (isPurchased == value)
                return;
            isPurchased = value;
            if (!value)
                return;
            OnPurchased.Execute();
            OnRewardsChanged.Execute();
        }
    }

    /// <summary>The bundle that unlocks the paid rewards for this player, or null.</summary>
    public IGoodsBundle GoodBundle
    {
        get
        {
            if (goodBundle != null)
                return goodBundle;
            var id = PlayerValue.Current != null ? Data.bundleTag.GetByItem(PlayerValue.Current) : Data.bundleTag.Values.First()?.Tag;
            return goodBundle = string.IsNullOrEmpty(id) ? null : GoodsController.GetByID(id);
        }
    }

    /// <summary>The number of rewards that can be claimed now.</summary>
    public int CanCollectCount
    {
        get
        {
            var count = 0;
            for (var number = 1; number <= CurrentLevel; number++)
                count += (IsWaiting(number, true) ? 1 : 0) + (isPurchased && IsWaiting(number, false) ? 1 : 0);
            return count;
        }
    }

    /// <summary>Grants a reward without any test.</summary>
    public static void GetReward(PassReward reward)
    {
        if (reward.Type == PassRewardType.Item)
            PlayerItems.Current.AddItem(reward.Item, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        else if (reward is { Type: PassRewardType.Entity, AutoSpawn: true })
            EntityBase.Create(reward.EntityData, reward.SpawnPosition);
        else if (reward.Type == PassRewardType.Entity)
            PlayerEntities.Current.AddEntityInStorage(reward.EntityData, true);
    }

    public void SetData(PassData data)
    {
        if (data == null)
            return;
        Data = data;
        CurrentLevel = GetCurrentLevel();
        receivedRewards = new bool[2 * MaxLevel];
        Season = SeasonManager.Active.Get(data.seasonName);
    }

    /// <summary>The number of levels that the present points reach. It never falls.</summary>
    public int GetCurrentLevel()
    {
        var level = CurrentLevel;
        while (level < MaxLevel && Levels[level].ItemCount <= currentCount)
            level++;
        return level;
    }

    public int GetRewardIndex(int levelNumber, bool isFree) => levelNumber - 1 + (isFree ? 0 : receivedRewards.Length / 2);
    public bool IsRewarded(int levelNumber, bool isFree) => receivedRewards[GetRewardIndex(levelNumber, isFree)];
    public void SetRewarded(int levelNumber, bool isFree) => receivedRewards[GetRewardIndex(levelNumber, isFree)] = true;

    /// <summary>Claims a reward once. The caller tests that the level is reached, and for a paid reward that the pass is purchased.</summary>
    public bool TryGetReward(int levelNumber, bool isFree)
    {
        if (!Levels.IsInRange(levelNumber - 1) || !IsWaiting(levelNumber, isFree))
            return false;
        var reward = Levels[levelNumber - 1].GetReward(isFree);
        // Marked first: the reward may bring a level-up, whose handlers may save the game.
        SetRewarded(levelNumber, isFree);
        GetReward(reward);
        OnRewarded.Execute(reward);
        OnRewardsChanged.Execute();
        return true;
    }

    public JsonObject Serialize()
    {
        var received = new JsonArray();
        for (var i = 0; i < receivedRewards.Length; i++)
            if (receivedRewards[i])
                received.Add(i);
        return new() { ["id"] = ID, ["p"] = isPurchased, ["c"] = currentCount, ["rr"] = received };
    }

    public void Deserialize(JsonObject _data)
    {
        SetData(PassDatabase.Get(_data.Get("id", -1)));
        isPurchased = _data.Get("p", false);
        currentCount = _data.Get("c", 0d);
        CurrentLevel = GetCurrentLevel();
        foreach (var element in _data.Get<JsonArray>("rr") ?? [])
            if (ExSystemObject.Cast(element, 0) is var index && receivedRewards.IsInRange(index))
                receivedRewards[index] = true;
    }

    public void Dispose()
    {
        GoodsController.OnPurchase -= OnBundlePurchased;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdated;
        (OnPurchased, OnChanged, OnLevelUp, OnRewarded, OnRewardsChanged) = (null, null, null, null, null);
    }

    void Initialize()
    {
        if (Data == null)
            return;
        if (!isPurchased)
            GoodsController.OnPurchase += OnBundlePurchased;
        if (currentCount < MaxCount)
            PlayerItems.OnGlobalItemsUpdate += OnItemsUpdated;
    }

    bool IsWaiting(int levelNumber, bool isFree) =>
        !IsRewarded(levelNumber, isFree) && Levels[levelNumber - 1].GetReward(isFree).Type != PassRewardType.None;

    void OnItemsUpdated(int itemId, double count, SceneObject source)
    {
        if (itemId == Data.itemId && PlayerItems.Gained(count) is > 0 and var gained)
            CurrentCount += gained;
    }

    void OnBundlePurchased(IGoodsBundle bundle)
    {
        // Another purchase may move the player into a segment that has another bundle.
        if (bundle == GoodBundle)
            IsPurchased = true;
        else
            goodBundle = null;
    }
}
