/*
 * Raises base to exponent with Math.Pow, so 0 to 0 gives 1.
 */
namespace Vantor.SDK;

public class OperationPower(IValue @base, IValue exponent) : IValue
{
    public double Value => Math.Pow(@base.Value, exponent.Value);
}
