/*
 * Evaluates the factors from last to first, then multiplies them from first to last.
 */
namespace Vantor.SDK;

public class OperationProduct(List<IValue> factors) : IValue
{
    /// <summary>
    /// Reused by each evaluation. Its length is fixed here, so the list must not shrink afterwards.
    /// </summary>
    readonly double[] values = new double[factors.Count];

    /// <summary>A product without factors is 0, not 1.</summary>
    public double Value
    {
        get
        {
            if (values.Length == 0)
                return 0;
            for (var i = values.Length - 1; i >= 0; i--)
                values[i] = factors[i].Value;
            var product = values[0];
            for (var i = 1; i < values.Length; i++)
                product *= values[i];
            return product;
        }
    }
}
