/*
 * Merges by the state's own recipe when the piece's usual one is switched off or does not fit.
 */
namespace Vantor.Game;

/// <summary>A state in which the piece merges by a recipe of the state's own.</summary>
public class CustomMorphOnMerge : MorphOnMerge
{
    [Stored] MergeRecipeData _recipe;
    [Stored, Description("the piece's usual recipe is tried first")] bool _useDefaultRecipe = true;

    IRecipe OwnRecipe => _recipe == null ? null : _recipe.Recipe;

    /// <summary>
    /// Without an own recipe the drop is refused before the usual recipe is asked.
    /// </summary>
    public override bool CanDrop(IElement toMerge) =>
        CanMerge && OwnRecipe != null && (FitsDefaultRecipe(toMerge) || OwnRecipe.CanMerge(ParrentElement, toMerge));

    public override void OnDrop(IElement merged)
    {
        if (CanDrop(merged))
            SimpleMergeElement.Merge(FitsDefaultRecipe(merged) ? ParrentElement.Recipe : OwnRecipe, ParrentElement, merged);
    }

    /// <summary>
    /// Asks the base check, since this class's CanDrop would call back here endlessly.
    /// </summary>
    bool FitsDefaultRecipe(IElement merged) => _useDefaultRecipe && base.CanDrop(merged);
}
