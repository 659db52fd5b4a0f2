/*
 * Prices the goods in a converter and evaluates its conversion formula on that price twice, at the
 * current level and one above, to fill the description's stats.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Shows what the goods in the converter give now and at its next level.</summary>
public class UpgradeConverterDescription : UpgradeDescription<UpgradeConverter>
{
    protected override void Complete(Description description, UpgradeConverter upgrade)
    {
        if (upgrade.Owner is not EntityItemConverter converter)
            return;
        // An empty converter starts from PreviewPrice, 100, so the formula still has something to
        // convert; otherwise the sum starts at 0.
        double price = converter.AddedItems.Count == 0 ? upgrade.PreviewPrice : 0;
        foreach (var unit in converter.AddedItems)
            price += GamePricing.GetFinalPrice(unit.Data);
        var (formula, level) = (converter.ItemConversionExpression, converter.GetUpgradeLevel());
        var (before, after) = (formula.EvaluateToInt(new("P", price), new("UL", level)), formula.Evaluate(new("P", price), new("UL", level + 1)));
        description.StatsValue = [new(before, after) { Icon = converter.GetSummedResultantItem().Icon }];
    }
}
