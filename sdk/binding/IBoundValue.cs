namespace Vantor.SDK;

/// <summary>A bound value as binders and converters see it, whatever its type.</summary>
public interface IBoundValue
{
    SceneComponent Owner { get; }

    /// <summary>The bindable value found, or null.</summary>
    IBindingDataType BindingData { get; }

    bool IsBound { get; }

    /// <summary>Whether there is nothing to show without a value found.</summary>
    bool RequireBinding { get; }

    /// <summary>The next read may give something else.</summary>
    event Action OnValueChanged;

    /// <summary>Raised with the value found so far and null when it is let go. Finding one raises nothing.</summary>
    event Action<IBindingDataType, IBindingDataType> OnBindingChanged;

    void Release();

    Type ValueType { get; }
}
