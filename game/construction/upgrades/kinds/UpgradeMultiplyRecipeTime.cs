using System.Runtime.CompilerServices;

namespace Vantor.Game;

/// <summary>Shortens all recipes of its owner.</summary>
public class UpgradeMultiplyRecipeTime : UpgradeModifyRecipe
{
    // Times are rounded, so dividing would not undo a multiplication. Each time is worked out anew from the original one.
    static readonly ConditionalWeakTable<ItemCraftData, History> histories = [];

    public float TimeMultiplier = 0.5f;

    readonly List<ItemCraftData> changed = [];

    /// <summary>What this upgrade makes of a time.</summary>
    public int Apply(int seconds) => (int)MathF.Round(TimeMultiplier * seconds);

    protected override void SetForJob(ComponentJobQueueData job, bool isActive)
    {
        if (isActive)
            changed.AddRange(job.RecipeList);
        foreach (var recipe in changed)
        {
            var history = histories.GetValue(recipe, static recipe => new History(recipe.Time, []));
            if (isActive)
                history.Upgrades.Add(this);
            else
                history.Upgrades.Remove(this);
            recipe.Time = history.OriginalTime;
            foreach (var upgrade in history.Upgrades)
                recipe.Time = upgrade.Apply(recipe.Time);
        }
    }

    sealed record History(int OriginalTime, List<UpgradeMultiplyRecipeTime> Upgrades);
}
