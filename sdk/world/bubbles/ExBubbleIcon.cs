namespace Vantor.SDK;

public static class ExBubbleIcon
{
    /// <summary>Adds a bubble that shows the sprite. Returns null when the type's template is no icon bubble.</summary>
    public static BubbleIcon Icon(this BubbleGroup group, Sprite sprite, BubbleType type = null)
    {
        var bubble = group.AddPrefab<BubbleIcon>(type ?? BubbleType.Icon);
        return bubble != null ? bubble.Init(sprite) : null;
    }
}
