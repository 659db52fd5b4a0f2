namespace Vantor.SDK;

/// <summary>
/// An item that comes back by itself, one unit for each cooldown, up to a maximum. The inventory keeps the count; this class keeps only the timer.
/// </summary>
public class RenewableItemBase
{
    static readonly Dictionary<int, RenewableItemBase> allActive = [];

    [Stored, Id(typeof(ItemDatabase))] int item = -1;

    PlayerItems inventory;
    Moment deserializedTime, timerStart = -1;

    /// <summary>Raised whenever the count, the maximum or the timer may have changed.</summary>
    public event Action<RenewableItemBase> OnTimerValidate;

    public int ItemId => item;
    public ItemData Item => ItemDatabase.Get(item);

    /// <summary>A player without a saved timer is topped up to this count.</summary>
    public virtual double StartCount { get; set; }

    public virtual double MaxCount { get; set; }

    /// <summary>The seconds for one unit.</summary>
    public virtual int Cooldown { get; set; }

    /// <summary>The second of the clock at which the running cooldown began, or -1.</summary>
    public long TimerStart { get => timerStart; private set => timerStart = value; }

    public bool IsActive { get; private set; }
    public Expression.Arg[] LastProvidedArguments { get; private set; } = [];

    public double CurrentCount => PlayerItems.Current.ItemCount(item);
    public bool IsMaxCount => CurrentCount >= MaxCount;
    public bool IsTimerActive => TimerStart > 0;

    /// <summary>The second at which the next unit comes, or -1.</summary>
    public long TimerNext => IsTimerActive ? TimerStart + Cooldown : -1;

    /// <summary>The second at which the maximum is reached, or -1.</summary>
    public long TimeFull => IsTimerActive ? TimerStart + (long)Cooldown * (int)(MaxCount - CurrentCount) : -1;

    /// <summary>Returns the active renewable item with that id, or null.</summary>
    public static RenewableItemBase GetItemInfo(int itemId) => allActive.GetValueOrDefault(itemId);

    public static bool GetTimerInfo(int itemId, out long timer, out int cooldown)
    {
        var info = GetItemInfo(itemId);
        (timer, cooldown) = info == null ? (-1, -1) : (info.TimerNext, info.Cooldown);
        return info != null;
    }

    public bool Activate(Expression.Arg[] arguments) => Activate(true, -1, arguments);

    /// <param name="record">What <see cref="Serialize"/> returned, or null for a new player.</param>
    public bool Activate(JsonObject record, Expression.Arg[] arguments) => Activate(record == null, record.Get<Moment>("t", -1), arguments);

    /// <summary>Starts to refill and adds what came due since the timer started. Returns false if the item is active already.</summary>
    /// <param name="restart">Tops the count up to <see cref="StartCount"/> instead.</param>
    public bool Activate(bool restart, long timerStart, Expression.Arg[] arguments)
    {
        if (IsActive)
            return false;
        IsActive = true;
        Apply(arguments);
        TimerStart = deserializedTime = timerStart;
        if (restart)
            Grant(StartCount - CurrentCount);
        else if (!IsTimerActive)
            // It was full when it was saved, but the maximum may have risen.
            Grant(MaxCount - CurrentCount);
        else
            GrantDueUnits();
        inventory = PlayerItems.Current;
        inventory.ItemsUpdatedEvent += OnItemsChanged;
        TimerValidate();
        if (!allActive.TryAdd(item, this))
            EngineLog.Error($"Renewable item for {Item} was registered multiple times.");
        OnActivate();
        return true;
    }

    /// <summary>Returns false if the item was not active.</summary>
    public bool Deactivate()
    {
        if (!IsActive)
            return false;
        IsActive = false;
        inventory.ItemsUpdatedEvent -= OnItemsChanged;
        Delay.RemoveQueue(this);
        if (GetItemInfo(item) == this)
            allActive.Remove(item);
        OnDeactivate();
        return true;
    }

    /// <summary>Activates the item again from the timer that it was last activated with.</summary>
    public void ForcedRefresh(Expression.Arg[] arguments)
    {
        Deactivate();
        Activate(false, deserializedTime, arguments);
    }

    public void UpdateArguments(Expression.Arg[] arguments)
    {
        if (!IsActive)
            return;
        Apply(arguments);
        TimerValidate();
    }

    /// <summary>Starts or stops the timer to match the count, and schedules the next unit.</summary>
    public void TimerValidate()
    {
        if (IsMaxCount || Cooldown <= 0)
        {
            TimerStart = -1;
            Delay.RemoveQueue(this);
        }
        else
        {
            if (!IsTimerActive)
                TimerStart = Clocks.time;
            // With no conditions the unit also arrives while a window is open.
            Delay.CallInQueueLate(AddItem, this, TimerNext, []);
        }
        OnTimerValidate?.Invoke(this);
    }

    /// <summary>Adds every unit that is due: usually one, but more after a pause.</summary>
    public void AddItem()
    {
        GrantDueUnits();
        TimerValidate();
    }

    public JsonObject Serialize() => new() { ["i"] = item, ["t"] = TimerStart };

    /// <summary>Takes all units from the player without showing it.</summary>
    public void CleanupItems() => PlayerItems.Current.RemoveItem(item, CurrentCount, null, DisplayType.DoNotShow);

    protected virtual void OnActivate() { }

    protected virtual void OnDeactivate() { }

    /// <summary>Works out the start count, the maximum and the cooldown.</summary>
    protected virtual void Evaluate(Expression.Arg[] arguments) { }

    void Apply(Expression.Arg[] arguments)
    {
        LastProvidedArguments = arguments ?? [];
        Evaluate(LastProvidedArguments);
        if (Cooldown <= 0)
            EngineLog.Error($"Renewable item {Item} does not refill, because its cooldown is {Cooldown}.");
    }

    void GrantDueUnits()
    {
        if (!IsTimerActive || Cooldown <= 0 || Clocks.time < TimerNext)
            return;
        var units = (Clocks.time - TimerStart) / Cooldown;
        TimerStart += units * Cooldown;
        Grant(Math.Min(Math.Ceiling(MaxCount - CurrentCount), units));
    }

    void Grant(double count)
    {
        if (count > 0)
            PlayerItems.Current.AddItem(item, count, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    void OnItemsChanged(int id, double count)
    {
        if (id == item)
            TimerValidate();
    }
}
