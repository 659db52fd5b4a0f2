namespace Vantor.SDK;

/// <summary>Base of conditions whose progress can be shown. The two numbers do not decide whether it is true.</summary>
public abstract class ConditionProgressable : ConditionSerializable
{
    float currentValue, targetValue;

    /// <summary>Raised whenever one of the numbers is set, even to the same value.</summary>
    public event Action OnProgressChanged;

    public float CurrentValue { get => currentValue; set => Set(ref currentValue, value); }
    public float TargetValue { get => targetValue; set => Set(ref targetValue, value); }

    /// <summary>Returns the values for the placeholders of the condition's localised description.</summary>
    public virtual List<string> GetLocalizationParams() => [];

    /// <summary>Leads the player to where they can advance it.</summary>
    public virtual void Show() { }

    void Set(ref float field, float value)
    {
        field = value;
        OnProgressChanged?.Invoke();
    }
}
