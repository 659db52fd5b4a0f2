namespace Vantor.SDK;

/// <summary>Keeps some of its offers running: it picks the next at random, after a cooldown, and passes over those that ended last.</summary>
public sealed class OfferGroup : IDisposable
{
    readonly OfferSettings settings;
    readonly SortedDictionary<OfferData, OfferHandler> handlers = [];
    readonly List<OfferHandler> activeOffers = [];
    readonly Queue<int> uniqueSequence = [];
    Moment nextOfferTime;

    public OfferGroup(OfferSettings settings, List<OfferData> offers)
    {
        this.settings = settings;
        offers.ForEach(offer => handlers[offer] = new OfferHandler(offer));
        OfferHandler.OnOfferUnlocked += OnOfferUnlocked;
    }

    public static event Action<ILimitedOffer> OnOfferActivated, OnOfferReactivated, OnOfferDeactivated;

    public void Dispose() => OfferHandler.OnOfferUnlocked -= OnOfferUnlocked;

    public void Init()
    {
        foreach (var handler in handlers.Values)
        {
            handler.Init();
            if (!activeOffers.Contains(handler))
                continue;
            // An offer that ran out while the game was closed ends itself here.
            handler.Offer.OnActivated();
            if (handler.Offer.IsActivated())
                OnOfferReactivated.Execute(handler.Offer);
            else
                activeOffers.Remove(handler);
        }
        if (nextOfferTime < 1)
            nextOfferTime = Clocks.time - 1;
        if (!TryActivateRandomOffer() && Clocks.time < nextOfferTime)
            ScheduleNextOffer();
    }

    public void Deinit()
    {
        activeOffers.Clear();
        uniqueSequence.Clear();
        // The next profile may have no saved offers, and must not inherit this one's cooldown.
        nextOfferTime = 0;
        Delay.RemoveQueue(this);
        foreach (var handler in handlers.Values)
        {
            if (handler.Offer?.IsActivated() == true)
                OnOfferDeactivated.Execute(handler.Offer);
            handler.Deinit();
        }
    }

    /// <summary>Starts at most one offer, unless the cooldown runs or enough offers do.</summary>
    public bool TryActivateRandomOffer()
    {
        if (Clocks.time < nextOfferTime || activeOffers.Count >= settings.MinOfferCount)
            return false;
        var candidates = new List<OfferHandler>();
        foreach (var handler in handlers.Values)
        {
            if (activeOffers.Contains(handler) || uniqueSequence.Contains(handler.Data.ID))
                continue;
            if (settings.UsePriorityGrouping && candidates is [.., var previous] && previous.Data.Priority != handler.Data.Priority)
            {
                if (TryActivateOfferFromList(candidates))
                    return true;
                candidates.Clear();
            }
            candidates.Add(handler);
        }
        return TryActivateOfferFromList(candidates);
    }

    /// <summary>Starts this offer whatever the cooldown is. With force its condition and the recent offers do not count either.</summary>
    public bool TryActivate(OfferData offerData, bool force)
    {
        if (!handlers.TryGetValue(offerData, out var handler) || (!force && (activeOffers.Contains(handler) || uniqueSequence.Contains(offerData.ID)))
            || !TryCreateOffer(handler, force) || !TryDequeueOffer(handler))
            return false;
        handler.Offer.OnActivated();
        activeOffers.Add(handler);
        OnOfferActivated.Execute(handler.Offer);
        return true;
    }

    public bool TryDeactivate(OfferData offerData)
    {
        if (!handlers.TryGetValue(offerData, out var handler) || !activeOffers.Contains(handler))
            return false;
        var endTime = handler.Offer.EndTime;
        handler.Offer.OnDeactivated();
        activeOffers.Remove(handler);
        EnqueueUniqueSequence(handler);
        OnOfferDeactivated.Execute(handler.Offer);
        if (activeOffers.Count >= settings.MinOfferCount)
            return true;
        SetNextOfferTime(endTime);
        ScheduleNextOffer();
        return true;
    }

    /// <summary>The entry's offer, whether it still runs or not. Null when it has had none since the load.</summary>
    public T GetOffer<T>(OfferData offerData) where T : class, ILimitedOffer => (T)handlers.GetValueOrDefault(offerData)?.Offer;

    /// <summary>The running offers of a kind, in the order in which they started.</summary>
    public List<T> GetOffers<T>(Predicate<T> predicate) where T : class, ILimitedOffer =>
        activeOffers.ConvertAll(static handler => handler.Offer as T).FindAll(offer => offer != null && (predicate == null || predicate(offer)));

    public JsonObject Serialize()
    {
        JsonArray running = [], recent = [];
        foreach (var handler in activeOffers)
            running.Add(new JsonObject { ["id"] = handler.Data.ID, ["data"] = handler.Offer.Serialize() });
        foreach (var id in uniqueSequence)
            recent.Add(id);
        return new() { ["nxt"] = nextOfferTime, ["aof"] = running, ["uns"] = recent };
    }

    public void Deserialize(JsonObject data)
    {
        if (data == null)
            return;
        nextOfferTime = data.Get<Moment>("nxt");
        foreach (var element in data.Get<JsonArray>("aof") ?? [])
            if (element is JsonObject saved && OfferDatabase.Get(saved.Get("id", -1)) is { } entry && handlers.TryGetValue(entry, out var handler)
                && saved.Get<JsonObject>("data") is { } state && handler.TryCreateOffer())
            {
                handler.Offer.Deserialize(state);
                activeOffers.Add(handler);
            }
        var recent = data.Get<JsonArray>("uns") ?? [];
        for (var i = 0; i < Math.Min(recent.Count, settings.UniqueSequenceCount); i++)
            uniqueSequence.Enqueue(ExSystemObject.Cast(recent[i], 0));
    }

    bool TryActivateOfferFromList(List<OfferHandler> list)
    {
        for (var i = 0; list.Count > 1 && i < list.Count; i++)
        {
            var other = Dice.Range(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
        return list.Exists(handler => TryActivate(handler.Data, false));
    }

    bool TryCreateOffer(OfferHandler handler, bool force)
    {
        if (!(handler.IsUnlocked || force) || !handler.TryCreateOffer())
            return false;
        if (handler.Offer.IsAvailable())
            return true;
        EnqueueUniqueSequence(handler);
        return false;
    }

    /// <summary>In a full group, ends the running offer of the lowest priority if the candidate's is higher.</summary>
    bool TryDequeueOffer(OfferHandler candidate)
    {
        if (activeOffers.Count == 0 || activeOffers.Count < settings.MaxOfferCount)
            return true;
        var lowest = activeOffers[0];
        foreach (var handler in activeOffers)
            if (handler.Data.Priority < lowest.Data.Priority)
                lowest = handler;
        if (lowest.Data.Priority >= candidate.Data.Priority)
            return false;
        OfferManager.Instance.DeactivateOffer(lowest.Offer);
        return true;
    }

    void EnqueueUniqueSequence(OfferHandler handler)
    {
        if (settings.UniqueSequenceCount < 1)
            return;
        uniqueSequence.Enqueue(handler.Data.ID);
        if (uniqueSequence.Count > settings.UniqueSequenceCount)
            uniqueSequence.Dequeue();
    }

    /// <summary>The cooldown counts from the offer's end, or from now when it ended early. A later time that is pending stays.</summary>
    void SetNextOfferTime(long offerEndTime)
    {
        var next = (offerEndTime >= 1 && offerEndTime < Clocks.time ? offerEndTime : Clocks.time) + settings.CooldownTime;
        if (nextOfferTime <= Clocks.time || nextOfferTime <= next)
            nextOfferTime = next;
    }

    void ScheduleNextOffer() => Delay.CallInQueueLate(() => TryActivateRandomOffer(), this, nextOfferTime);

    void OnOfferUnlocked(OfferHandler handler)
    {
        if (handlers.ContainsKey(handler.Data) && handler.Data.AutoStart)
            TryActivateRandomOffer();
    }
}
