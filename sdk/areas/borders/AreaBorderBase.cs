namespace Vantor.SDK;

/// <summary>One piece of the border along an edge of an area.</summary>
public class AreaBorderBase : SceneComponent
{
    /// <summary>How a row of pieces is fitted to the length of its edge.</summary>
    public enum Arrange
    {
        NotChanged = 0,
        Stretch = 1,
        Fit = 2,
        Upscale = 3,
    }

    public enum Side
    {
        North = 0,
        East = 1,
        South = 2,
        West = 3,
    }

    /// <summary>Chooses the picture of a piece by the side of the area on which it stands.</summary>
    public interface IDirectionalSprite
    {
        Sprite GetSprite(Side side);
    }

    public SpritePainter Renderer;
    [Description("has no effect")] public Arrange ArrangeType;

    protected static bool IsEastOrWest(Side side) => side is Side.East or Side.West;

    static string NameOf(Sprite sprite) => sprite == null ? "null" : sprite.ObjectName;

    public class SpriteSingle : IDirectionalSprite
    {
        public Sprite Sprite;

        public Sprite GetSprite(Side side) => Sprite;
        public override string ToString() => NameOf(Sprite);
    }

    public class SpriteTwoDirectional : IDirectionalSprite
    {
        public Sprite SpriteX, SpriteZ;

        public Sprite GetSprite(Side side) => IsEastOrWest(side) ? SpriteX : SpriteZ;
        public override string ToString() => $"2 Dir: {NameOf(SpriteX)} & {NameOf(SpriteZ)}";
    }

    public class SpriteFourDirectional : IDirectionalSprite
    {
        /// <summary>North, east, south and west.</summary>
        public Sprite[] Sprites = new Sprite[4];

        public Sprite GetSprite(Side side) => Sprites[(int)side];
        public override string ToString() => "4 Dir";
    }

    public class SpriteRandom : IDirectionalSprite
    {
        public Sprite[] Sprites = new Sprite[1];

        public Sprite GetSprite(Side side) => Sprites.GetRandom();
        public override string ToString() => "Random";
    }

    public class SpriteRandomDirectional : IDirectionalSprite
    {
        public IDirectionalSprite[] Sprites = [new SpriteTwoDirectional()];

        public Sprite GetSprite(Side side) => Sprites.GetRandom()?.GetSprite(side);
        public override string ToString() => "Random Directional";
    }
}
