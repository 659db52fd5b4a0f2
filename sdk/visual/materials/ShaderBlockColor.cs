/*
 * Writes the colour set through the base class into its block.
 */
namespace Vantor.SDK;

public class ShaderBlockColor : ShaderBlockProperty<Color>
{
    protected override void SetValue(Color value) => Block.Set(PropertyId, value);
}
