/*
 * Merges a dropped piece onto this one if merging is switched on and the recipe accepts the pair.
 */
namespace Vantor.Game;

/// <summary>A state in which the piece merges by its recipe.</summary>
public class MorphOnMerge : MergeElementState
{
    [Stored] bool _canMerge = true;

    public bool CanMerge => _canMerge;

    public override void OnTap() { }

    public override bool CanDrop(IElement toMerge) => _canMerge && SimpleMergeElement.CanMerge(ParrentElement.Recipe, ParrentElement, toMerge);

    public override void OnDrop(IElement merged)
    {
        // CanDrop is virtual, so a subclass's stricter rule, such as ToolBoxState's block after a
        // tap, holds here too.
        if (CanDrop(merged) && ParrentElement.Recipe != null)
            SimpleMergeElement.Merge(ParrentElement.Recipe, ParrentElement, merged);
    }
}
