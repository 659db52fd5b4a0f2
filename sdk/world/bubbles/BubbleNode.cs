namespace Vantor.SDK;

/// <summary>The bubbles of one object, in groups by key.</summary>
public class BubbleNode : SceneComponent
{
    readonly Dictionary<object, BubbleGroup> groups = [];

    /// <summary>The group of a key, made when there is none.</summary>
    public BubbleGroup this[object key, int priority, bool recreateIfExists]
    {
        get
        {
            if (groups.TryGetValue(key, out var group) && !recreateIfExists && group.IsShown)
                return group;
            group?.Remove(0);
            return groups[key] = new(this);
        }
    }
}
