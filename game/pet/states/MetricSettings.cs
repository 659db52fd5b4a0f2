namespace Vantor.Game;

/// <summary>One need of a pet. It is filled either by strokes or by items.</summary>
public class MetricSettings
{
    [Stored] MetricType type;
    [Stored] int max = 100;
    [Stored, Description("strokes fill it instead of items")] bool isSwipeType;
    [Stored, Description("the need is full when their sum reaches max")] ItemSettings[] items = [];
    [Stored, Description("FullReset always resets the need, RandomReset with the chance resetChance")] ResetMode mode;
    [Stored, Description("the chance that RandomReset empties a meter")] float resetChance = 0.5f;

    int current;
    Dictionary<int, ItemSettings> codex;

    /// <summary>A change raises exactly one of the two: <see cref="OnFilled"/> when the need is now full.</summary>
    public static event Action<MetricSettings> OnFilled, OnChanged;

    public MetricType Type => type;
    public int Max => max;
    public bool IsSwipeType => isSwipeType;
    public ItemSettings[] Items => items;
    public bool IsFull => Current >= max;

    /// <summary>For a need that items fill, it is the sum of the meters and cannot be set.</summary>
    public int Current
    {
        get
        {
            if (isSwipeType)
                return current;
            var sum = 0;
            foreach (var meter in items)
                sum += meter.Current;
            return sum;
        }
        set
        {
            if (isSwipeType)
                current = value;
        }
    }

    /// <summary>The meters by the ids of their items.</summary>
    public Dictionary<int, ItemSettings> Codex
    {
        get
        {
            if (codex != null)
                return codex;
            codex = [];
            foreach (var meter in items)
                codex.TryAdd(meter.ItemType.ID, meter);
            return codex;
        }
    }

    public bool Add(Item item)
    {
        if (!Codex.TryGetValue(item.id, out var meter) || !meter.Add(item.Count))
            return false;
        InvokeChangeEvent();
        return true;
    }

    public void Swipe()
    {
        if (current >= max)
            return;
        current++;
        InvokeChangeEvent();
    }

    public void InvokeChangeEvent() => (IsFull ? OnFilled : OnChanged)?.Invoke(this);

    public void Reset()
    {
        if (isSwipeType)
        {
            if (DrawReset())
                current = 0;
            return;
        }
        foreach (var meter in items)
            if (meter.Current > 0 && DrawReset())
                meter.Reset();
    }

    bool DrawReset() => mode == ResetMode.FullReset || (mode == ResetMode.RandomReset && Dice.Value <= resetChance);
}
