/*
 * Writes the texture set through the base class into its block.
 */
namespace Vantor.SDK;

public class ShaderBlockTexture : ShaderBlockProperty<Texture>
{
    protected override void SetValue(Texture value) => Block.Set(PropertyId, value);
}
