/*
 * Divides 1 by its operand; zero gives an infinity, not an exception.
 */
namespace Vantor.SDK;

public class OperationReciprocal(IValue value) : IValue
{
    public double Value => 1.0 / value.Value;
}
