/*
 * Puts an icon or a bubble prefab into a group on the bubble node of the targets, or removes that
 * group when neither is set. One key names the group in each case, so a later action can find it.
 * The action completes at once and leaves the timed removal to the group.
 */
namespace Vantor.SDK;

/// <summary>Shows a bubble over the targets for some time. Without an icon or bubble it removes the one shown before.</summary>
public class TutorialActionShowBubble : TutorialAction
{
    public const string GroupKey = "_icon";

    public bool FirstTargetOnly = true;

    [Description("seconds until the bubble goes; with 0 it stays")]
    public float Time = 5;

    public Sprite Icon;

    [Description("a bubble in place of the usual one")]
    public Bubble CustomBubble;

    protected override void Begin()
    {
        foreach (var target in this.TargetObjects())
        {
            if (Bubbles.GetBubbleNode(target.Transform) is var node && node != null)
                Apply(node);
            // This counts targets, not bubbles: a first target without a bubble node still ends
            // the loop.
            if (FirstTargetOnly)
                break;
        }
        Complete();
    }

    void Apply(BubbleNode node)
    {
        if (CustomBubble == null && Icon == null)
        {
            node.GroupRemove(GroupKey);
            node.UpdateHidden();
            return;
        }
        node.SetHidden(false);
        var group = node.GroupAdd(GroupKey);
        if (CustomBubble == null)
            group.Icon(Icon);
        else if (group.AddPrefab(CustomBubble) is BubbleIcon bubble && Icon != null)
            bubble.Set(Icon);
        if (Time > 0)
            group.RemoveGroup(Time);
    }
}
