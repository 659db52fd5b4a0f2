/*
 * Collects the bubble node of each entity target, or one named group in it, into the interface
 * targets. Entities without a bubble node are skipped.
 */
namespace Vantor.SDK;

/// <summary>Makes the bubbles over the entity targets the interface targets.</summary>
public class TutorialActionSelectBubbleNode : TutorialAction
{
    [Description("whether the bubbles are the only targets afterwards")]
    public bool AutoClearTargets = true;

    [Description("the name of a bubble group; without one, all bubbles of the entity")]
    public string TargetBubble = "";

    protected override void Begin()
    {
        if (AutoClearTargets)
            UITargets.Clear();
        foreach (var entity in GetTargets<EntityBase>())
        {
            if (entity.BubbleNode is var node && node == null)
                continue;
            // A group that is not found gives null, and the whole node is used instead.
            var group = string.IsNullOrEmpty(TargetBubble) ? null : node.GroupFind(TargetBubble);
            UITargets.Add(group != null ? group.SceneObject : node.SceneObject);
        }
        // The entities are cleared only now, because the loop above reads them.
        if (AutoClearTargets)
            Targets.Clear();
        TargetsChanged();
        Complete();
    }
}
