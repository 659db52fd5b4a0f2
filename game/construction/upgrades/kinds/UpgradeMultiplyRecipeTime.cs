namespace Vantor.Game;

/// <summary>Changes the time of all recipes of its owner. Times are rounded, so taking it back may leave one a second longer or shorter than before.</summary>
public class UpgradeMultiplyRecipeTime : UpgradeModifyRecipe
{
    public float TimeMultiplier = 0.5f;

    // Another upgrade may remove a recipe before this one is taken back.
    readonly List<ItemCraftData> changed = [];

    /// <summary>What this upgrade makes of a time.</summary>
    public int Apply(int seconds) => Multiply(seconds, TimeMultiplier);

    protected override void SetForJob(ComponentJobQueueData job, bool isActive)
    {
        if (isActive)
            changed.AddRange(job.RecipeList);
        foreach (var recipe in changed)
            recipe.Time = Multiply(recipe.Time, isActive ? TimeMultiplier : 1 / TimeMultiplier);
    }

    static int Multiply(int seconds, float factor) => (int)MathF.Round(factor * seconds);
}
