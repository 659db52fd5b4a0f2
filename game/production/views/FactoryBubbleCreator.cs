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

    readonly ReadyBubble bubble = new();

    public void TryCreateBubble()
    {
        if (!Queue.GotDrop())
            return;
        var product = Queue.drop[0].AsItem;
        bubble.Show(Queue.Entity, sprite != null || product == null ? sprite : product.Icon, bubbleType, dropBubblePriority);
    }

    public void RemoveBubble()
    {
        if (!Queue.GotDrop())
            bubble.Remove();
    }

    protected override void ShowState() => TryCreateBubble();

    // The queue's own event also tells of products that are claimed in the window or from the shelf.
    protected override void OnDropUpdate(ComponentJobQueueData queue)
    {
        TryCreateBubble();
        RemoveBubble();
    }
}
