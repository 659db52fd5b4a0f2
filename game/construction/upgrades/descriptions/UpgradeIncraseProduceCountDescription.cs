/*
 * Shows the produce changes as subicons and adds a before-and-after count for each change whose
 * recipe the owner's job queue finds: a count of 2 with a change of 1 gives 2 and 3.
 */
using Vantor.Game.Descriptions;

namespace Vantor.Game;

public class UpgradeIncraseProduceCountDescription : UpgradeDescription<UpgradeIncraseProduceCount>
{
    protected override void Complete(Description description, UpgradeIncraseProduceCount upgrade)
    {
        (description.Subicons, description.hintSubIcon) = (Changes(upgrade.ProduceChanges), true);
        foreach (var change in upgrade.ProduceChanges)
            if (upgrade.Owner.GetData<ComponentJobQueueData>().GetRecipe(change.id) is { } recipe)
                description.StatsValue.Add(new(recipe.Item.Count, recipe.Item.Count + change.Count) { Icon = change.Icon });
    }
}
