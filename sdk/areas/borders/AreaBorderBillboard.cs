namespace Vantor.SDK;

/// <summary>Describes a border of pictures that face the camera, such as a hedge of bushes.</summary>
public class AreaBorderBillboard : AreaBorderBase
{
    public Variant[] Variants = [];
    [Description("has no effect")] public float pivot;

    public class Variant
    {
        public Sprite Sprite;
        [Description("the distance between two pictures")] public float SizeMin = 0.4f;
        [Description("has no effect")] public float SizeMax = 2, SizePadding;
        public float Scale = 1;
        [Description("has no effect")] public bool RandomizeSide = true;
        public float PositionRandomOffset = 0.2f;
    }
}
