namespace Vantor.SDK;

/// <summary>Puts a bubble into a group for <see cref="BubbleShowAction"/>.</summary>
public abstract class BubbleFactory
{
    /// <summary>Returns null when there is nothing to show.</summary>
    public abstract BubbleHandle Create(BubbleGroup group);
}
