using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Shows a bubble over a producer while products wait on it.</summary>
public class FactoryBubbleCreator : JobQueueView
{
    /// <summary>The key of the bubble group that all ready signs of an entity share.</summary>
    public const string DropGroupName = "ind";

    [Stored, Description("the picture in the bubble; left out, that of the first waiting product")]
    Sprite sprite;

    [Stored] BubbleType bubbleType = BubbleType.Drop;
    [Stored] int dropBubblePriority = -1;

    BubbleIcon dropBubbleIcon;

    public void TryCreateBubble()
    {
        if (!Queue.GotDrop() || Queue.Entity.BubbleNode is var node && node == null)
            return;
        if (dropBubbleIcon == null)
        {
            var group = node.GroupFind(DropGroupName);
            if (group == null || group.IsRemoved || group.Count == 0)
                group = node.GroupAdd(DropGroupName, dropBubblePriority, true);
            dropBubbleIcon = group.AddPrefab<BubbleIcon>(bubbleType);
        }
        var product = Queue.drop[0].AsItem;
        dropBubbleIcon.Set(sprite != null || product == null ? sprite : product.Icon);
    }

    public void RemoveBubble()
    {
        if (Queue.GotDrop() || dropBubbleIcon == null)
            return;
        dropBubbleIcon.Remove();
        dropBubbleIcon = null;
    }

    protected override void ShowState() => TryCreateBubble();

    // The queue's own event also tells of products that are claimed in the window or from the shelf.
    protected override void OnDropUpdate(ComponentJobQueueData queue)
    {
        TryCreateBubble();
        RemoveBubble();
    }
}
