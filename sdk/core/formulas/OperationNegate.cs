/*
 * Reads its operand anew at each evaluation and flips the sign.
 */
namespace Vantor.SDK;

public class OperationNegate(IValue value) : IValue
{
    public double Value => -value.Value;
}
