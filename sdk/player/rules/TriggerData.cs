namespace Vantor.SDK;

/// <summary>
/// Something that is given to the player. Shops, offers and prizes hold a <see cref="TriggerCallRecord"/> and fire it. Other code only reads what it
/// would give.
/// </summary>
public class TriggerData : DatabaseEntry<TriggerDatabase, TriggerData, TriggerDatabase.CategorySettings>
{
    [Stored, Description("its calls are not counted: AC is always 0 in its formulas")] bool isSilent = true;
    [Stored, Description("what it gives")] TriggerController controller;

    /// <summary>Raised when the trigger has given something or taken it back.</summary>
    public static event Action<TriggerData> OnCallTrigger;

    public bool IsSilent => isSilent;
    public TriggerController Controller => controller;

    /// <summary>The effects that it starts.</summary>
    public List<EffectData> GetEffects => controller is TCStartEffect starter ? starter.GetEffects : [];

    /// <summary>The items that the next call with that power would give.</summary>
    public List<Item> GetItems(int power) =>
        controller is TCAddItem giver ? giver.GetItems(PlayerTriggers.Current.GetActivationsCount(this), power) : [];

    /// <summary>Fires the trigger. Prefer <see cref="PlayerTriggers.Fire"/>, which keeps the count of activations.</summary>
    /// <param name="activations">How often it was fired before.</param>
    /// <param name="target">The object that it concerns, if any.</param>
    public void Fire(ulong activations, int power, SceneObject target)
    {
        controller?.Fire(activations, power, target);
        OnCallTrigger.Execute(this);
    }

    /// <summary>Ends what it has started.</summary>
    public void Off()
    {
        controller?.Off();
        OnCallTrigger.Execute(this);
    }

    /// <summary>Extends the effects that it has started to the given time of the clock.</summary>
    public void Sync(long timer, int power) => controller?.Sync(timer, this, power);
}
