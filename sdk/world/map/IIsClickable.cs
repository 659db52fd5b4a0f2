namespace Vantor.SDK;

/// <summary>Tells whether it takes taps right now.</summary>
public interface IIsClickable
{
    bool IsClickable { get; }
}
