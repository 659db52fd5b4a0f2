namespace Vantor.SDK;

/// <summary>Describes a border of pictures that face the camera, such as a hedge of bushes.</summary>
public class AreaBorderBillboard : AreaBorderBase
{
    public Variant[] Variants = [];
    public float pivot;

    public class Variant
    {
        public Sprite Sprite;
        public float SizeMin = 0.4f, SizeMax = 2, SizePadding, Scale = 1;
        public bool RandomizeSide = true;
        public float PositionRandomOffset = 0.2f;
    }
}
