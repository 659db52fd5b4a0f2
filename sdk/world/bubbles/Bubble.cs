namespace Vantor.SDK;

/// <summary>A small sign above a thing of the world.</summary>
public abstract class Bubble : SceneComponent
{
    public BubbleGroup Owner { get; internal set; }
}
