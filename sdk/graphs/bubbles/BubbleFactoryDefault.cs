namespace Vantor.SDK;

/// <summary>Shows a copy of a bubble template.</summary>
public class BubbleFactoryDefault : BubbleFactory
{
    public Bubble Prefab;

    public override BubbleHandle Create(BubbleGroup group)
    {
        group.AddPrefab(Prefab);
        return new BubbleHandle(group);
    }
}
