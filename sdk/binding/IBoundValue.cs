namespace Vantor.SDK;

/// <summary>The untyped view of a bound value, for binders and converters.</summary>
public interface IBoundValue
{
    SceneComponent Owner { get; }

    /// <summary>The bindable value found, or null.</summary>
    IBindingDataType BindingData { get; }

    bool IsBound { get; }

    /// <summary>Whether a bindable value must be found before anything can be shown.</summary>
    bool RequireBinding { get; }

    /// <summary>Raised when the next read may return a different value.</summary>
    event Action OnValueChanged;

    /// <summary>
    /// Raised with the previous binding and null when the binding is released. It is not raised when a binding is found.
    /// </summary>
    event Action<IBindingDataType, IBindingDataType> OnBindingChanged;

    void Release();

    Type ValueType { get; }
}
