namespace Vantor.SDK;

/// <summary>The base of the actions that a trigger performs.</summary>
public abstract class TriggerController
{
    /// <inheritdoc cref="TriggerData.Fire"/>
    public abstract void Fire(ulong activations, int power, SceneObject target);

    /// <inheritdoc cref="TriggerData.Off"/>
    public virtual void Off() { }

    /// <inheritdoc cref="TriggerData.Sync"/>
    public virtual void Sync(long timer, TriggerData owner, int power) { }

    /// <summary>Evaluates an amount for the player's current state.</summary>
    protected static int Evaluate(Expression formula, ulong activations, int power) =>
        formula.EvaluateToInt(new("L", Player.Current.level), new("AC", activations), new("P", power));
}
