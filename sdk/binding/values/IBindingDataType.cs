namespace Vantor.SDK;

/// <summary>
/// A value that raises an event when it changes. Binders that do not know its type read it through this interface.
/// </summary>
public interface IBindingDataType
{
    /// <summary>Writing something of another type fails with an <see cref="InvalidCastException"/>.</summary>
    object Value { get; set; }

    /// <summary>Raised when the value may have changed and should be read again.</summary>
    event Action OnChanged;

    /// <summary>Reads the value again and raises <see cref="OnChanged"/>. Use it when the value was modified in place.</summary>
    void Refresh();

    /// <summary>Whether anybody listens to <see cref="OnChanged"/>.</summary>
    bool IsBound { get; }
}
