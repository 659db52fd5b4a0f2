namespace Vantor.SDK;

/// <summary>A node of a parsed formula.</summary>
public interface IValue
{
    double Value { get; }
}
