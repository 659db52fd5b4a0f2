namespace Vantor.Engine;

/// <summary>A named value of a blackboard or graph. It keeps the type of its first value, and later values are converted to it.</summary>
public sealed class Variable(string name, Type type, object? initial)
{
    object? value = initial;

    /// <summary>Raised with the new value when it differs from the old one.</summary>
    public event Action<object?>? ValueChanged;

    public string Name { get; } = name;
    public Type Type { get; } = type;

    /// <summary>True when code added it while the game ran, false when designers declared it.</summary>
    public bool IsAdded { get; init; }

    public object? Value
    {
        get => value;
        set
        {
            if (!ValueConverters.TryConvert(value, Type, out var converted))
                throw new InvalidCastException($"The variable '{Name}' holds a {Type.Name}, and {value} is none.");
            if (Equals(converted, this.value))
                return;
            this.value = converted;
            ValueChanged?.Invoke(converted);
        }
    }
}
