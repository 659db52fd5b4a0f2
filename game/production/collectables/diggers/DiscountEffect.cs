/*
 * Pairs an effect with the price share it takes off.
 */
namespace Vantor.Game;

public class DiscountEffect
{
    public EffectData.Reference effectData;

    [Description("the share of the price that is taken off while the effect is active; 0.2 is a fifth")]
    public float value;
}
