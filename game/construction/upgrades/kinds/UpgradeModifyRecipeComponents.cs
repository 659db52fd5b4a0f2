namespace Vantor.Game;

/// <summary>Changes the ingredients of recipes.</summary>
public class UpgradeModifyRecipeComponents : UpgradeModifyRecipe
{
    public RecipeMod[] Mods = [new()];

    // Another upgrade may remove a recipe before this one is taken back.
    readonly List<(ItemCraftData Recipe, Item[] Delta)> merged = [];

    /// <summary>An ingredient whose count falls to 0 or less is removed.</summary>
    /// <param name="isAdding">False subtracts the delta.</param>
    public static void MergeRecipe(ItemCraftData recipe, Item[] delta, bool isAdding)
    {
        foreach (var change in delta)
        {
            var count = isAdding ? change.Count : -change.Count;
            var index = recipe.Components.FindIndex(component => component.id == change.id);
            if (index < 0 && count > 0)
                recipe.Components.Add(new Item(change.id, count));
            else if (index >= 0 && (recipe.Components[index].Count += count) <= 0)
                recipe.Components.RemoveAt(index);
        }
    }

    protected override void SetForJob(ComponentJobQueueData job, bool isActive)
    {
        for (var i = Mods.Length - 1; isActive && i >= 0; i--)
            if (job.GetRecipe(Mods[i].RecipeForItem) is { } recipe)
                merged.Add((recipe, Mods[i].RecipeDelta));
            else
                EngineLog.Error($"There is no recipes for item {Mods[i].RecipeForItem} in {Owner}", Owner);
        foreach (var (recipe, delta) in merged)
            MergeRecipe(recipe, delta, isActive);
    }

    public class RecipeMod
    {
        [Id(typeof(ItemDatabase)), Description("the product of the recipe")]
        public int RecipeForItem;

        [Description("positive counts add ingredients, negative ones take them away")]
        public Item[] RecipeDelta = [];
    }
}
