namespace Vantor.SDK;

public class OperationSum : IValue
{
    readonly List<IValue> parts = [];

    /// <summary>Sums among the parts are taken apart, so that a sum has one level.</summary>
    public OperationSum(List<IValue> values)
    {
        foreach (var value in values)
        {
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
