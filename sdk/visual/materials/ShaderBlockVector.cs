/*
 * Writes the vector set through the base class into its block.
 */
namespace Vantor.SDK;

public class ShaderBlockVector : ShaderBlockProperty<Vector4>
{
    protected override void SetValue(Vector4 value) => Block.Set(PropertyId, value);
}
