namespace Vantor.Game;

/// <summary>A recipe with a name, which boards list.</summary>
[AssetHome("databases/merge-chains")]
public class MergeRecipeData : DatabaseEntry<MergeRecipeDatabase, MergeRecipeData>
{
    [Stored] IRecipe _recipe;

    public IRecipe Recipe => _recipe;
}
