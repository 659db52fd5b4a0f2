/*
 * Adds up its parts at each read; without parts the sum is 0.
 */
namespace Vantor.SDK;

public class OperationSum : IValue
{
    readonly List<IValue> parts = [];

    /// <summary>Nested sums are flattened.</summary>
    public OperationSum(List<IValue> values)
    {
        foreach (var value in values)
        {
            // The inner sum flattened its own parts when it was built, so one level is enough
            // here.
            if (value is OperationSum sum)
                parts.AddRange(sum.parts);
            else
                parts.Add(value);
        }
    }

    public double Value
    {
        get
        {
            var sum = 0.0;
            foreach (var part in parts)
                sum += part.Value;
            return sum;
        }
    }
}
