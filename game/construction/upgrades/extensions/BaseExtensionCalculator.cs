/*
 * Keeps two collections: the data initialized in this scene, and the active data grouped by key.
 * Add and Remove change the groups and recalculate the key at once if the player is loaded;
 * otherwise OnLoad does it when loading ends. Saved groups of other scenes come back through the
 * same Add. Unloading the current player empties both collections but remembers the keys, so that
 * the next load can reset them. Subclasses supply the recalculation and the conversion of keys and
 * data to JSON.
 */
namespace Vantor.Game;

/// <summary>Collects the extensions of one kind and applies their sums. It saves them, so that they count in other scenes too.</summary>
public abstract class BaseExtensionCalculator<TKey, TData> : PlayerStoredBase where TKey : class where TData : ExtensionData<TKey>
{
    readonly List<TData> initializedExtensions = [];
    readonly OrderedDictionary<TKey, List<TData>> activeExtensions = [];

    // Storages and renewable items outlive a profile. The next one must not keep what the last one added to them.
    readonly HashSet<TKey> formerKeys = [];

    /// <summary>That of the current player.</summary>
    public static BaseExtensionCalculator<TKey, TData> Instance { get; private set; }

    /// <summary>The data of all extensions in this scene, active or not.</summary>
    public IReadOnlyList<TData> InitializedExtensions => initializedExtensions;

    public List<TData> InitedExtensionsData => [.. initializedExtensions];
    public IReadOnlyDictionary<TKey, List<TData>> ActiveExtensions => activeExtensions;

    /// <summary>
    /// Returns false for a null key, null data or data that the key's list already contains, so
    /// that nothing is summed twice.
    /// </summary>
    public bool Add(TKey key, TData data)
    {
        if (key == null || data == null)
            return false;
        activeExtensions.TryAdd(key, []);
        if (activeExtensions[key].Contains(data))
            return false;
        activeExtensions[key].Add(data);
        RecalculateIfLoaded(key);
        return true;
    }

    /// <summary>
    /// The list stays under its key even when its last data is removed, so later recalculations
    /// still visit the key and get a sum of 0.
    /// </summary>
    public bool Remove(TKey key, TData data)
    {
        if (key == null || !activeExtensions.TryGetValue(key, out var list) || !list.Remove(data))
            return false;
        RecalculateIfLoaded(key);
        return true;
    }

    public bool Initialize(TData data)
    {
        if (IsInitialized(data))
            return false;
        initializedExtensions.Add(data);
        return true;
    }

    public bool Deinitialize(TData data) => initializedExtensions.Remove(data);

    public bool IsInitialized(TData data) => initializedExtensions.Contains(data);

    /// <summary>Returns the source whose building can grow at the lowest level, or null if none can grow any more.</summary>
    public TData FindNearest(TKey key)
    {
        TData nearest = null;
        var nearestLevel = -1;
        foreach (var data in InitedExtensionsData)
        {
            // Data without a source or whose owner has no next upgrade is passed over, so callers
            // may rely on both in the result.
            if (data.GetKey() != key || data.Extension is not { } source || source.GetOwner().GetData<ComponentUpgradesData>() is not { NextUpgrade: not null })
                continue;
            var level = source.GetNeededLevel();
            // A level of -1 means that nothing is offered. Of the levels 12, 8 and 8 the first 8
            // wins, because only a strictly lower level replaces the choice.
            if (level != -1 && source.AdditionalConditionComplete() && (nearest == null || level < nearestLevel))
                (nearest, nearestLevel) = (data, level);
        }
        return nearest;
    }

    public abstract void RecalculateExtensions(TKey key);

    public virtual void RecalculateAllExtensions()
    {
        // The keys are copied, so a recalculation that adds or removes keys cannot break the loop.
        foreach (var key in new List<TKey>(activeExtensions.Keys))
            RecalculateExtensions(key);
    }

    public override void OnActivated()
    {
        if (Player.IsCurrent)
            Instance = this;
    }

    /// <summary>
    /// Data restored from other scenes is in the same lists and is written again, so it survives
    /// further saves.
    /// </summary>
    public override JsonObject Serialize()
    {
        var entries = new JsonArray();
        foreach (var (key, list) in activeExtensions)
            entries.Add(new JsonObject { ["k"] = SerializeKey(key), ["v"] = _ISerializeableHelpers.Serialize(list) });
        return new JsonObject { ["se"] = entries };
    }

    /// <summary>Restores only the data of other scenes. The entities of this one add their own.</summary>
    public override void Deserialize(JsonObject _data)
    {
        foreach (var element in _data.Get<JsonArray>("se") ?? [])
        {
            // An unknown key drops its whole entry, while data of a vanished entity type is
            // dropped singly below.
            if (element is not JsonObject entry || DeserializeKey(entry.Get<JsonObject>("k")) is not { } key)
                continue;
            foreach (var saved in entry.Get<JsonArray>("v") ?? [])
                if (saved is JsonObject json && DeserializeData(json) is var data && data.SceneName != ExtensionScenes.Active && CorrectEntityID(data.ID))
                    Add(key, data);
        }
    }

    protected abstract JsonObject SerializeKey(TKey key);

    /// <summary>Returns null for an unknown key.</summary>
    protected abstract TKey DeserializeKey(JsonObject json);

    protected abstract TData DeserializeData(JsonObject json);

    protected double Sum(TKey key, Func<TData, double> amount)
    {
        var sum = 0d;
        // A key without a list counts as an empty one and gives 0.
        foreach (var data in activeExtensions.GetValueOrDefault(key) ?? [])
            sum += amount(data);
        return sum;
    }

    protected override void WhenCreated()
    {
        Player.OnUnload += OnUnload;
        Player.OnLoadFinished += OnLoad;
    }

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= OnUnload;
        Player.OnLoadFinished -= OnLoad;
    }

    static bool CorrectEntityID(int id) => EntityDatabase.Get(id) != null;

    void RecalculateIfLoaded(TKey key)
    {
        if (Player != null && Player.IsLoaded)
            RecalculateExtensions(key);
    }

    void OnLoad(Player player, bool isFirstLoad)
    {
        RecalculateAllExtensions();
        // Keys that are active again were handled above. The rest have a sum of 0 now, which
        // replaces what the last profile left.
        foreach (var key in formerKeys)
            if (!activeExtensions.ContainsKey(key))
                RecalculateExtensions(key);
        formerKeys.Clear();
    }

    void OnUnload(Player player)
    {
        if (!player.IsCurrent)
            return;
        // The keys must be taken before the clearing. They are merged, so those of an earlier
        // unload stay until a load has finished.
        formerKeys.UnionWith(activeExtensions.Keys);
        initializedExtensions.Clear();
        activeExtensions.Clear();
    }
}
