/*
 * Prepares the manager for a profile, reads and writes its JSON, and clears up afterwards. Init
 * runs from OnActivated or BeforeDeserialize, whichever comes first, and isInitialized turns the
 * second call into a no-op. It sets the defaults, over which Deserialize then lays the saved
 * records. Deinit undoes what belongs to the profile but keeps the Skin and SkinOwner objects for
 * the next Init.
 */
namespace Vantor.Game;

// Loading, saving and unloading.
public partial class SkinManager
{
    const string SkinsKey = "skn", OwnersKey = "own";

    // Saved elements that name no skin or owner are written back as they were.
    readonly List<object> unknownSkins = [], unknownOwners = [];
    bool isInitialized;

    public override void OnActivated() => Init();

    public override void OnDeactivated() => Deinit();

    public override void Unload() => Deinit();

    public override void BeforeDeserialize(JsonObject _data) => Init();

    public override JsonObject Serialize()
    {
        var (skins, owners) = (new JsonArray(), new JsonArray());
        foreach (var skin in skinById.Values)
            skins.Add(new JsonObject { ["id"] = skin.ID, ["data"] = skin.Serialize() });
        foreach (var owner in ownerById.Values)
            owners.Add(new JsonObject { ["id"] = owner.ID, ["data"] = owner.Serialize() });
        skins.AddRange(unknownSkins);
        owners.AddRange(unknownOwners);
        return new JsonObject { [SkinsKey] = skins, [OwnersKey] = owners };
    }

    public override void Deserialize(JsonObject _data)
    {
        // Skins go first: an owner read before them would see a saved skin in its default state,
        // perhaps locked, and fall back to its default.
        Read(_data.Get<JsonArray>(SkinsKey), skinById, unknownSkins);
        Read(_data.Get<JsonArray>(OwnersKey), ownerById, unknownOwners);
        // Views that outlive a load may still show the skins of the previous profile.
        foreach (var owner in ownerById.Values)
            if (owner.CurrentSkin != null)
                OnSkinActivated?.Invoke(owner.CurrentSkin);
        // Only the end time is saved, not the queued call, so the lock of each lent skin is queued
        // anew.
        foreach (var skin in skinById.Values)
            QueueLock(skin);
    }

    protected override void WhenDestroyed()
    {
        Deinit();
        base.WhenDestroyed();
    }

    static void Read<T>(JsonArray elements, Dictionary<int, T> targets, List<object> unknown) where T : ISerializable<JsonObject>
    {
        foreach (var element in elements ?? [])
        {
            var saved = element as JsonObject;
            // A record without a data object is dropped here and does not reach the unknown list.
            if (saved.Get<JsonObject>("data") is not { } data)
                continue;
            if (targets.TryGetValue(saved.Get("id", -1), out var target))
            {
                target.Deserialize(data);
                continue;
            }
            EngineLog.Warning($"The saved skin record {saved.ToJson()} is unknown. It stays in the profile.");
            unknown.Add(saved);
        }
    }

    /// <summary>
    /// Skins join their owner's list in database order, and SkinOwner.Init relies on that order to
    /// find the default.
    /// </summary>
    void Fill()
    {
        foreach (var data in SkinDatabase.EnumerateEntries())
        {
            var skin = skinById[data.ID] = new Skin(data);
            skinsByCategory.GetOrNew(data.Category).Add(skin);
            ownerById.TryAdd(data.ownerId, new SkinOwner(data.ownerId));
            ownerById[data.ownerId].Skins.Add(skin);
        }
    }

    void Init()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        // The objects outlive Deinit, so this fills them once and later calls only reset them.
        if (skinById.Count == 0)
            Fill();
        foreach (var skin in skinById.Values)
        {
            skin.Init();
            if (skin.ConnectedItem >= 0)
                connectedItems.GetOrNew(skin.ConnectedItem).Add(skin);
        }
        foreach (var owner in ownerById.Values)
            owner.Init();
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdated;
    }

    void Deinit()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdated;
        // A lock left in the queue would otherwise strike the same Skin object under the next
        // profile.
        foreach (var skin in skinById.Values)
            Delay.RemoveQueue(skin);
        // Init appends to these lists, so a skin would be entered twice if they were kept.
        connectedItems.Clear();
        unknownSkins.Clear();
        unknownOwners.Clear();
        isInitialized = false;
    }
}
