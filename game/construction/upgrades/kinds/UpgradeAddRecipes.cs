namespace Vantor.Game;

public class UpgradeAddRecipes : UpgradeModifyRecipe
{
    public List<ItemCraftData> NewRecipes = [];

    protected override void SetForJob(ComponentJobQueueData job, bool isActive)
    {
        foreach (var recipe in NewRecipes)
            if (isActive)
            {
                job.RecipeList.Add(recipe);
                recipe.Init();
            }
            else if (job.RecipeList.Remove(recipe))
                recipe.DeInit();
    }
}
