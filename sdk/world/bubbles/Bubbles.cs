namespace Vantor.SDK;

/// <summary>Small signs above things of the world.</summary>
public static class Bubbles
{
    /// <summary>What holds the bubbles of an object, made when it has none. Null without an object.</summary>
    public static BubbleNode GetBubbleNode(Transform root)
    {
        if (root == null)
            return null;
        var node = root.SceneObject.Get<BubbleNode>();
        return node != null ? node : root.SceneObject.Add<BubbleNode>();
    }

    public static void Hide(BubbleGroup group, float time)
    {
        if (group != null)
            group.Remove(time);
    }
}
