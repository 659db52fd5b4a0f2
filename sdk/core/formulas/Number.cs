/*
 * Holds one value as a leaf that derived classes may change.
 */
namespace Vantor.SDK;

public class Number(double value) : IValue
{
    public double Value { get; protected set; } = value;
}
