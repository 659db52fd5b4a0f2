namespace Vantor.SDK;

/// <summary>Reports whether the object currently accepts taps.</summary>
public interface IIsClickable
{
    bool IsClickable { get; }
}
