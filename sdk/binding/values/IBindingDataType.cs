namespace Vantor.SDK;

/// <summary>A value that tells when it changed. Binders that do not know its type read it through this face.</summary>
public interface IBindingDataType
{
    /// <summary>Writing something of another type fails with an <see cref="InvalidCastException"/>.</summary>
    object Value { get; set; }

    /// <summary>The content may be another one now: read it again.</summary>
    event Action OnChanged;

    /// <summary>Reads the content again and raises <see cref="OnChanged"/>, for when it changed inside.</summary>
    void Refresh();

    /// <summary>Whether anybody listens to <see cref="OnChanged"/>.</summary>
    bool IsBound { get; }
}
