/*
 * Writes the float set through the base class into its block.
 */
namespace Vantor.SDK;

public class ShaderBlockFloat : ShaderBlockProperty<float>
{
    protected override void SetValue(float value) => Block.Set(PropertyId, value);
}
