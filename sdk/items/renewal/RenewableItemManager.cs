/*
 * Connects the renewable items to the loading, saving and unloading of the current player.
 * Deserialize keeps the saved section until the player is loaded, then LateDeserialize activates
 * each item with its record and fresh arguments. Level, effect and load events evaluate the
 * formulas again through UpdateArguments, and unloading or destruction deactivates the items.
 */
namespace Vantor.SDK;

/// <summary>Runs the renewable items of the current player, saves their timers and supplies the arguments of their formulas.</summary>
public class RenewableItemManager : SceneComponent
{
    public delegate void ArgumentProvider(List<Expression.Arg> _arguments, RenewableItemBase _item);

    public const string SaveKey = "rwit";

    [Stored] RenewableItemBase[] items = [];

    [Stored, Description("B in the formulas is 1 while the player has this effect")]
    EffectData.Reference renewableEffect;

    /// <summary>
    /// Each collection reuses this list, so a handler must not keep it or start another collection
    /// while it is being filled.
    /// </summary>
    readonly List<Expression.Arg> tArgumentList = [];

    // The saved section waits here until the inventory and the upgrades have been loaded.
    JsonObject deserializeData;

    /// <summary>A handler may append arguments for an item's formulas. Call <see cref="UpdateArguments()"/> when they change.</summary>
    public static event ArgumentProvider OnCollectArguments;

    public static RenewableItemManager Instance { get; private set; }

    public IReadOnlyList<RenewableItemBase> Items => items;

    /// <summary>Returns the item whether it is active or not, or null if it is not renewable.</summary>
    public static RenewableItemBase GetRenewableItem(ItemData _data) => Instance == null ? null : Array.Find(Instance.items, item => item.Item == _data);

    /// <summary>Evaluates the formulas of all items again.</summary>
    public void UpdateArguments()
    {
        foreach (var item in items)
            UpdateArguments(item);
    }

    public void UpdateArguments(RenewableItemBase _item) => _item.UpdateArguments(CollectArguments(_item));

    public Expression.Arg[] CollectArguments(RenewableItemBase _item)
    {
        tArgumentList.Clear();
        CollectCommonArguments(tArgumentList);
        OnCollectArguments?.Invoke(tArgumentList, _item);
        // The item keeps the array in LastProvidedArguments, so it needs a copy that the next
        // Clear does not empty.
        return tArgumentList.ToArray();
    }

    public void CollectCommonArguments(List<Expression.Arg> _arguments)
    {
        var effect = renewableEffect.Entry;
        _arguments.Add(new("L", Player.Current.level));
        // Without a configured effect B is 0. A formula like 3 + 2 * B gives 3 then, and 5 while
        // the effect is active.
        _arguments.Add(new("B", effect != null && effect.IsActive ? 1 : 0));
    }

    protected override void WhenCreated()
    {
        Instance = this;
        Player.OnUnload += DeactivateAll;
        Player.OnLevelUp += OnLevelUp;
        Player.OnLoadFinished += OnLoadFinished;
        PlayerEffects.OnEffectStart += UpdateRenewableItems;
        PlayerEffects.OnEffectFinish += UpdateRenewableItems;
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Serialize, Deserialize);
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(SaveKey);
        Player.OnUnload -= DeactivateAll;
        Player.OnLevelUp -= OnLevelUp;
        Player.OnLoadFinished -= OnLoadFinished;
        PlayerEffects.OnEffectStart -= UpdateRenewableItems;
        PlayerEffects.OnEffectFinish -= UpdateRenewableItems;
        // Deactivating also removes the queued calls and the entries in the static registry, which
        // would outlive this component.
        Array.ForEach(items, static item => item.Deactivate());
    }

    JsonObject Serialize(Player player)
    {
        if (!player.IsCurrent)
            return null;
        // The items have not taken over the saved timers yet, so writing their own state now would
        // overwrite those.
        if (deserializeData != null)
            return deserializeData;
        var records = new JsonObject();
        foreach (var item in items)
            records[KeyOf(item)] = item.Serialize();
        return new JsonObject { ["i"] = records };
    }

    void Deserialize(Player player, JsonObject data)
    {
        if (!player.IsCurrent)
            return;
        // Null means that nothing waits, so a missing section becomes an empty object and still
        // leads to LateDeserialize.
        deserializeData = data ?? [];
        if (player.IsLoaded)
            LateDeserialize();
    }

    void LateDeserialize()
    {
        var records = deserializeData.Get<JsonObject>("i");
        deserializeData = null;
        foreach (var item in items)
            item.Activate(records.Get<JsonObject>(KeyOf(item)), CollectArguments(item));
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent)
            return;
        if (deserializeData != null)
            LateDeserialize();
        // This also covers items that Deserialize activated before loading had finished
        // completely.
        UpdateArguments();
    }

    void DeactivateAll(Player player)
    {
        // Deactivate leaves TimerStart as it is, so a later save can still write the timers.
        if (player.IsCurrent)
            Array.ForEach(items, static item => item.Deactivate());
    }

    void OnLevelUp(Player player)
    {
        if (player.IsCurrent)
            UpdateArguments();
    }

    void UpdateRenewableItems(EffectData effect) => UpdateArguments();

    /// <summary>
    /// With ids as keys, the order of the items can change without mixing up their timers.
    /// </summary>
    static string KeyOf(RenewableItemBase item) => item.ItemId.ToString(CultureInfo.InvariantCulture);
}
