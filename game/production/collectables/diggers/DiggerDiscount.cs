namespace Vantor.Game;

/// <summary>The effects that make one kind of digging cheaper.</summary>
public class DiggerDiscount
{
    public DiggerCategory category;
    public List<DiscountEffect> discountEffects = [];

    public string Name => category.ToString();
}
