namespace Vantor.SDK;

/// <summary>A trigger with the power at which it is fired. Anything that gives the player something holds one.</summary>
public struct TriggerCallRecord
{
    [Description("its name")] public TriggerData.Reference trigger;
    [Description("P in the trigger's formulas")] public int power;

    /// <param name="count">How many are given at once; multiplies the power.</param>
    /// <param name="duration">Has no effect; a trigger that starts effects has its own duration.</param>
    public readonly void Fire(int count, int duration = 0) => trigger.Entry.Fire(PlayerTriggers.Current.GetActivationsCount(trigger), count * power, null);

    /// <inheritdoc cref="TriggerData.Sync"/>
    public readonly void Sync(long timer) => trigger.Entry.Sync(timer, power);

    /// <inheritdoc cref="TriggerData.Off"/>
    public readonly void Off() => trigger.Entry.Off();
}
