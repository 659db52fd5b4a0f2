namespace Vantor.SDK;

/// <summary>Gives an item back in steps while the player holds fewer than a target count. A subclass says when the steps come.</summary>
public abstract class RegeneratedItemController
{
    [Stored, Description("its key in saved games")] string id = "";
    [Stored] ItemData.Reference item;
    [Stored, Description("if set, this effect's value is the target count, and V in the formulas")] EffectData.Reference _effectData;
    [Stored, Description("it refills up to this count; L is the player's level, C the held count")] Expression targetCount = new("0");
    [Stored, Description("the units that one step gives")] Expression itemCount = new("1");

    [Stored, Description("the seconds between steps, or for a daily step the seconds after midnight")]
    Expression timeUpkeep = new();

    /// <summary>When a step follows the last one that was given, whether or not anything is missing.</summary>
    protected Moment stepAfterLast;

    Moment timer;
    bool hasReportedFormula;

    /// <summary>A controller has given a step.</summary>
    public static event Action OnAddItem;

    public string ID => id;

    /// <summary>The second of the clock at which the next step comes, or 0.</summary>
    public long Timer => timer;

    public bool IsTimerRun => timer > 0;
    public bool IsTimerFinished => IsTimerRun && Clocks.time >= timer;
    public int SecondsTill => (int)(timer - Clocks.time);

    public int CurrentCount => (int)PlayerItems.Current.ItemCount(item);

    public double GetTargetCount => HasEffect ? EffectValue : targetCount.EvaluateToInt(new("L", Level), new("C", CurrentCount));
    public int ItemCount => itemCount.EvaluateToInt(new("L", Level), new("C", CurrentCount), new("V", EffectValue));
    public int TimeUpkeep => timeUpkeep.EvaluateToInt(new("L", Level), new("V", EffectValue));

    /// <summary>What the next step gives.</summary>
    public Item Item => new(item, Math.Min(ItemCount, GetTargetCount - CurrentCount));

    internal int ItemId => item.ID;

    /// <summary>The seconds from one step to the next.</summary>
    protected abstract int Period { get; }

    static int Level => Player.Active == null ? 1 : Player.Active.level;

    bool HasEffect => _effectData.Entry != null;
    double EffectValue => HasEffect ? PlayerEffects.Current.GetEffectValue(_effectData) : 0;

    /// <summary>Gives all steps that are due. Returns the seconds until the next one, or 0 if nothing is missing.</summary>
    public int CheckState()
    {
        while (Math.Round(GetTargetCount - CurrentCount) > 0)
        {
            ReportBadFormula();
            if (!IsTimerRun)
                timer = GetFirstStep();
            timer = Align(timer);
            if (!IsTimerFinished)
                return SecondsTill;
            if (GrantStep())
                stepAfterLast = timer + Period;
            // A formula gives nothing just now. The steps that have passed are skipped, or the loop would never end.
            else if (Period <= 0)
                break;
            else
                timer += (Clocks.time - timer) / Period * Period;
            timer += Period;
        }
        timer = 0;
        return 0;
    }

    public virtual JsonObject Serialize() => new() { ["t"] = timer };

    /// <summary>The steps that are due are given by the next <see cref="CheckState"/>, when the inventory has been loaded too.</summary>
    public virtual void Deserialize(JsonObject data) => timer = data.Get<Moment>("t");

    /// <summary>The time of the first step when the count has just fallen below the target. It may have passed.</summary>
    protected abstract long GetFirstStep();

    /// <summary>Returns when the step comes that is due at a time, which has moved if the clock was set back.</summary>
    protected virtual long Align(long time) => time;

    // It logs only once, because the state is checked at every change of the inventory.
    void ReportBadFormula()
    {
        if (hasReportedFormula || (Period > 0 && ItemCount > 0))
            return;
        hasReportedFormula = true;
        EngineLog.Error($"The regenerator '{id}' gives {ItemCount} units every {Period} seconds. Both must be above 0.");
    }

    bool GrantStep()
    {
        var before = CurrentCount;
        if (Item is not { Count: > 0 } step || !PlayerItems.Current.AddItem(step, null, ProcessMethod.NoCheck, DisplayType.Hidden))
            return false;
        OnAddItem?.Invoke();
        return CurrentCount > before;
    }
}
