namespace Vantor.SDK;

/// <summary>Shows a bubble with a picture.</summary>
public class BubbleFactoryIcon : BubbleFactory
{
    [Description("without it, the standard icon bubble")]
    public BubbleIcon CustomPrefab;

    public GraphValue<Sprite> Sprite = new();

    public override BubbleHandle Create(BubbleGroup group)
    {
        group.AddPrefab(CustomPrefab != null ? CustomPrefab : Bubbles.GetPrefab<BubbleIcon>(BubbleType.Icon)).Init(Sprite.Value);
        return new BubbleHandle(group);
    }
}
