namespace Vantor.SDK;

/// <summary>A border piece with several variants. Whoever lays the border chooses one and calls its <see cref="Variant.Init"/>.</summary>
public class AreaBorder : AreaBorderBase
{
    public Variant[] variants = [new Fence()];

    public abstract class Variant
    {
        public IDirectionalSprite Sprite = new SpriteTwoDirectional();

        [Stored, Description("where the piece stands within its length, from 0 to 1")]
        float pivot = 0.5f;

        [Stored, Description("the least share of its length to which it may be squeezed")]
        float minSizePercentage = 0.8f;

        [Stored] int priority;
        [Stored, Description("its relative chance")] float weight = 1;

        public float Pivot => pivot;
        public float MinSizePercentage => minSizePercentage;
        public int Priority => priority;
        public float Weight => weight;

        /// <summary>The least length of border that it takes, in cells.</summary>
        public abstract float SizeMin { get; }

        public abstract float SizeMax { get; }

        public abstract void Init(AreaBorder fence, Side side);
    }

    /// <summary>A flat picture that stands along the edge.</summary>
    public class Fence : Variant
    {
        [Stored] float size = 1;

        public override float SizeMin => size;
        public override float SizeMax => size;

        public override void Init(AreaBorder fence, Side side)
        {
            fence.Renderer.Sprite = Sprite.GetSprite(side);
            fence.Transform.LocalRotation = Maths.FromEuler(0, IsEastOrWest(side) ? -90 : 0, 0);
        }
    }

    /// <summary>A picture that faces the camera.</summary>
    public class Object : Variant
    {
        [Stored] FloatPair size = new(1, 1), scale = new(1, 1);

        [Stored, Description("mirrors it at random; otherwise it is mirrored on the north and south sides")]
        bool randomizeSide = true;

        [Stored] float positionRandomOffset = 0.2f;

        public override float SizeMin => size.Left;
        public override float SizeMax => size.Right;

        public override void Init(AreaBorder fence, Side side)
        {
            var piece = fence.Transform;
            piece.LocalScale *= scale.GetRandom();
            piece.Position += new Vector3(Dice.Range(-1f, 1), 0, Dice.Range(-1f, 1)) * positionRandomOffset;
            Billboard.ApplyBillboardRotation(piece, Camera.Main, _flip: false, _flipWithScale: false, _nullifyZ: true, _invertRotation: false, _vertical: false);
            fence.Renderer.Sprite = Sprite.GetSprite(side);
            fence.Renderer.FlipX = randomizeSide ? Dice.Fraction < 0.5f : !IsEastOrWest(side);
        }
    }
}
