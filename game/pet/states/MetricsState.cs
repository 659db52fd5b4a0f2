namespace Vantor.Game;

/// <summary>The state in which the player feeds and strokes the pet. It ends as soon as all needs are full.</summary>
public class MetricsState : PetState
{
    [Stored, Description("the needs, in the order of their bars")]
    MetricSettings[] metrics = [];

    MetricSettings swipeMetric;

    /// <summary>A need was reset, fed or stroked. After the last one, the pet is already in its next state.</summary>
    public static event Action<MetricsState, MetricSettings> OnStateChanged;

    /// <summary>The player has filled the last need.</summary>
    public static event Action<MetricsState> OnCompleted;

    public MetricSettings[] Metrics => metrics;
    public MetricSettings SwipeMetric => swipeMetric ??= Array.Find(metrics, static metric => metric.IsSwipeType);

    bool IsEveryNeedFull => Array.TrueForAll(metrics, static metric => metric.IsFull);

    public override void Activate()
    {
        foreach (var metric in metrics)
        {
            metric.Reset();
            OnStateChanged?.Invoke(this, metric);
        }
        MetricSettings.OnFilled += CheckState;
        // All may be full from the start: when none was emptied, or when an update asks for less than a saved game has.
        Delay.Call(() =>
        {
            if (IsActive && IsEveryNeedFull)
                Owner.NextState();
        });
    }

    public override void Deactivate() => MetricSettings.OnFilled -= CheckState;

    public bool AddItem(int itemID) => AddItem(new Item(itemID));

    /// <summary>Feeds the pet from the inventory. Returns false when the player lacks the item or no need takes it.</summary>
    public bool AddItem(Item item)
    {
        if (!PlayerItems.Current.CanRemoveItem(item) || Array.Find(metrics, metric => metric.Add(item)) is not { } fed)
            return false;
        OnStateChanged?.Invoke(this, fed);
        PlayerItems.Current.RemoveItem(item, Owner.ViewGameObject);
        return true;
    }

    public void MakeSwipe()
    {
        if (SwipeMetric == null)
            return;
        SwipeMetric.Swipe();
        OnStateChanged?.Invoke(this, SwipeMetric);
    }

    /// <summary>Whether a need that is not full has room for the item.</summary>
    public bool Wants(int itemID) => Array.Exists(metrics, metric => !metric.IsFull && metric.Codex.ContainsKey(itemID) && !ItemPresent(itemID, metric));

    /// <summary>Whether the item's meter is full in the first need that has one.</summary>
    public bool ItemPresent(int itemID) => Array.Find(metrics, metric => metric.Codex.ContainsKey(itemID)) is { } found && ItemPresent(itemID, found);

    public bool ItemPresent(int itemID, MetricSettings metric) => metric.Codex.TryGetValue(itemID, out var meter) && meter.IsFull;

    public void CheckState(MetricSettings metric)
    {
        if (Array.IndexOf(metrics, metric) < 0 || !IsEveryNeedFull)
            return;
        Owner.NextState();
        OnCompleted?.Invoke(this);
    }

    public override JsonObject Serialize()
    {
        var (needs, meters) = (new JsonObject(), new JsonObject());
        for (var i = 0; i < metrics.Length; i++)
        {
            needs[$"{i}"] = metrics[i].Current;
            foreach (var meter in metrics[i].Items)
                if (meter.Current > 0)
                    meters[$"{meter.ItemType.ID}"] = meter.Current;
        }
        return new JsonObject { ["cr"] = needs, ["ct"] = meters };
    }

    public override void Deserialize(JsonObject _data)
    {
        if (_data.Get<JsonObject>("cr") is not { } needs)
            return;
        var meters = _data.Get<JsonObject>("ct") ?? [];
        for (var i = 0; i < metrics.Length; i++)
        {
            metrics[i].Current = needs.Get($"{i}", 0);
            foreach (var meter in metrics[i].Items)
                if (meters.ContainsKey($"{meter.ItemType.ID}"))
                    meter.Current = meters.Get($"{meter.ItemType.ID}", 0);
        }
    }
}
