/*
 * Subscribes to a static event, so a merge on any board counts; End has to unsubscribe, or later
 * merges would still reach this stage.
 */
namespace Vantor.Game;

/// <summary>Waits for a merge.</summary>
public class TutorialConditionItemMerged : TutorialCondition
{
    [Description("what the merge must give; left out, any merge counts")] public ElementData targetData;

    protected override void Begin() => MergeTools.OnMerge += OnMerge;

    protected override void End() => MergeTools.OnMerge -= OnMerge;

    void OnMerge(IBoard board, IElement result)
    {
        if (targetData == null || targetData.Equals(result.Data))
            Complete();
    }
}
