namespace Vantor.SDK;

/// <summary>Owns a group of bubbles. Disposing it removes the group, and removing the group disposes it.</summary>
public class BubbleHandle : IDisposable
{
    public BubbleHandle(BubbleGroup group)
    {
        Group = group;
        group.OnRemove += OnGroupRemoved;
    }

    public BubbleGroup Group { get; private set; }

    public virtual void Dispose()
    {
        var group = Group;
        Group = null;
        if (group == null)
            return;
        group.OnRemove -= OnGroupRemoved;
        group.RemoveGroup(0, 0.1f);
    }

    void OnGroupRemoved(BubbleGroup group) => Dispose();
}
