namespace Vantor.Game;

/// <summary>The bubble of a view that shows that something waits on its entity. All such bubbles of an entity share a group.</summary>
public class ReadyBubble
{
    BubbleIcon bubble;

    /// <summary>Shows the picture. It never makes a second bubble.</summary>
    public void Show(EntityBase owner, Sprite sprite, BubbleType type, int priority)
    {
        if (owner.BubbleNode is var node && node == null)
            return;
        if (bubble == null)
        {
            var group = node.GroupFind(FactoryBubbleCreator.DropGroupName);
            if (group == null || group.IsRemoved || group.Count == 0)
                group = node.GroupAdd(FactoryBubbleCreator.DropGroupName, priority, true);
            bubble = group.AddPrefab<BubbleIcon>(type);
        }
        bubble.Set(sprite);
    }

    public void Remove()
    {
        if (bubble != null)
            bubble.Remove();
        bubble = null;
    }
}
