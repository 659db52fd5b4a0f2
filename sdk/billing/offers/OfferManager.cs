/*
 * Routes the start and stop of offers to the group that their settings name. WhenCreated sorts the
 * database entries into one OfferGroup per settings object and subscribes to the load, unload and
 * save of profiles; Init and Deinit then start and stop the groups along with the player. What
 * OfferGroup raises is passed on through the static events here, so buttons and windows can
 * subscribe before an instance exists.
 */
namespace Vantor.SDK;

/// <summary>Starts the groups of offers with the profile, saves them, and tells buttons and windows which offers run.</summary>
public class OfferManager : SceneComponent
{
    const string SaveKey = "limOffers";

    readonly OrderedDictionary<int, OfferGroup> offerGroups = [];

    public static event Action OnInitialized, OnDeinitialized;
    public static event Action<ILimitedOffer> OnOfferActivated, OnOfferDeactivated;

    /// <summary>Raised after a load for each offer that goes on.</summary>
    public static event Action<ILimitedOffer> OnOfferReactivated;

    public static OfferManager Instance { get; private set; }

    public void ActivateOffer(OfferData offerData, bool force) => GroupOf(offerData)?.TryActivate(offerData, force);

    public void ActivateOffer(ILimitedOffer offer) => ActivateOffer(offer?.Data, false);

    public void DeactivateOffer(OfferData offerData) => GroupOf(offerData)?.TryDeactivate(offerData);

    public void DeactivateOffer(ILimitedOffer offer) => DeactivateOffer(offer?.Data);

    /// <summary>The running offers of a kind, group after group.</summary>
    public List<T> GetOffers<T>(Predicate<T> predicate = null) where T : class, ILimitedOffer
    {
        var offers = new List<T>();
        foreach (var group in offerGroups.Values)
            offers.AddRange(group.GetOffers(predicate));
        return offers;
    }

    public T GetOffer<T>(Predicate<T> predicate = null) where T : class, ILimitedOffer => GetOffers(predicate).First();

    /// <inheritdoc cref="OfferGroup.GetOffer"/>
    public T GetOffer<T>(OfferData offerData) where T : class, ILimitedOffer => GroupOf(offerData)?.GetOffer<T>(offerData);

    public void Init()
    {
        foreach (var group in offerGroups.Values)
            group.Init();
        OnInitialized.Execute();
    }

    public void Deinit()
    {
        foreach (var group in offerGroups.Values)
            group.Deinit();
        OnDeinitialized.Execute();
    }

    protected override void WhenCreated()
    {
        Instance = this;
        // Collects the entries by settings object. Entries A1, B1, A2 give A: [A1, A2] and B:
        // [B1], and the groups keep this order, which GetOffers follows.
        var entries = new OrderedDictionary<OfferSettings, List<OfferData>>();
        foreach (var entry in OfferDatabase.EnumerateEntries())
            if (!entries.TryAdd(entry.Settings, [entry]))
                entries[entry.Settings].Add(entry);
        // Add throws when two settings objects give the same GroupID, because saves and GroupOf
        // tell groups apart by that number alone.
        foreach (var (settings, offers) in entries)
            offerGroups.Add(settings.GroupID, new OfferGroup(settings, offers));
        Player.OnUnload += OnUnload;
        Player.OnAfterLoaded += OnAfterLoaded;
        OfferGroup.OnOfferActivated += Activated;
        OfferGroup.OnOfferReactivated += Reactivated;
        OfferGroup.OnOfferDeactivated += Deactivated;
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Serialize, Deserialize);
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(SaveKey);
        // The forwarding handlers are removed only after the groups are deinitialised and
        // disposed, so an event raised on the way still reaches the listeners.
        Deinit();
        foreach (var group in offerGroups.Values)
            group.Dispose();
        Player.OnUnload -= OnUnload;
        Player.OnAfterLoaded -= OnAfterLoaded;
        OfferGroup.OnOfferActivated -= Activated;
        OfferGroup.OnOfferReactivated -= Reactivated;
        OfferGroup.OnOfferDeactivated -= Deactivated;
        Instance = null;
    }

    static void Activated(ILimitedOffer offer) => OnOfferActivated.Execute(offer);
    static void Reactivated(ILimitedOffer offer) => OnOfferReactivated.Execute(offer);
    static void Deactivated(ILimitedOffer offer) => OnOfferDeactivated.Execute(offer);

    /// <summary>
    /// Null for a null entry or an unknown group, which the callers' ?. turns into a call that does
    /// nothing.
    /// </summary>
    OfferGroup GroupOf(OfferData offerData) => offerData == null ? null : offerGroups.GetValueOrDefault(offerData.Settings.GroupID);

    void OnUnload(Player player) => Deinit();

    void OnAfterLoaded(Player player, bool first)
    {
        // The groups belong to the current player, so the load of another profile must not start
        // them.
        if (player.IsCurrent)
            Init();
    }

    JsonObject Serialize(Player player)
    {
        // Another player's profile must not receive the state of these groups; Deserialize keeps
        // the same rule.
        if (!player.IsCurrent)
            return null;
        JsonArray groups = [];
        foreach (var (id, group) in offerGroups)
            groups.Add(new JsonObject { ["id"] = id, ["data"] = group.Serialize() });
        return new() { ["gps"] = groups };
    }

    void Deserialize(Player player, JsonObject data)
    {
        if (!player.IsCurrent || data == null)
            return;
        // Groups are matched by saved id and not by position. A saved group that no longer exists
        // is skipped, one that the save lacks is left as it is, and a save without "gps" reads as
        // an empty list.
        foreach (var element in data.Get<JsonArray>("gps") ?? [])
            if (element is JsonObject saved && offerGroups.TryGetValue(saved.Get("id", -1), out var group))
                group.Deserialize(saved.Get<JsonObject>("data"));
    }
}
