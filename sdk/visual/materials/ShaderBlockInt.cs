/*
 * Writes the integer set through the base class into its block.
 */
namespace Vantor.SDK;

public class ShaderBlockInt : ShaderBlockProperty<int>
{
    protected override void SetValue(int value) => Block.Set(PropertyId, value);
}
