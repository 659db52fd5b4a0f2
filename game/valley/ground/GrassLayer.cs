/*
 * ColorAt mixes the colour of a vertex in full sunlight, layer upon layer, and Shade later dims
 * it. ColorAt also asks the ground about water, lanes and woods, so Ground initialises all layers
 * before it adds patches. The hills are only painted: HeightAt serves the slope shading and moves
 * no vertex.
 */
namespace Vantor.Game;

/// <summary>The grass. Its vertices hold the colour of the land and the light on its hills; one clear picture of blades lies over that.</summary>
public sealed class GrassLayer : GroundLayer
{
    // The alpha of the tint is the sunlight on the blades.
    static readonly Look look = new("grass", """
        vec4 blades = texture(image, at);
        return vec4(tint.rgb * (1. - blades.a) + blades.rgb * tint.a, 1.);
        """) { IsOpaque = true };

    public Texture picture;

    [Description("the colours between which the grass changes")]
    public Color lush = Color.Green, dry = Color.Green;

    [Description("the colour below the trees of the woods")]
    public Color woods = Color.Green;

    [Description("stretches of land with a colour of their own")]
    public Tint[] tints = [];

    [Description("each line is the crest of a hill, as wide as its foot")]
    public GroundLine[] hills = [];

    public override int StepsPerCell => 1;
    public override float Period => 16;

    /// <summary>
    /// Grass runs on 1.2 cells under the water's edge, so that no gap shows at the shore.
    /// </summary>
    public override bool Covers(Vector2 place) => Ground.Water.Inside(place) < 1.2f;

    public override Color ColorAt(Vector2 place)
    {
        // With both noises at 0.5 the share of dry is 0.85 + 0.45 - 0.85 = 0.45.
        var color = Color.Lerp(lush, dry, 1.7f * Noise(place, 0.11f, 9) + 0.9f * Noise(place, 0.33f, 70) - 0.85f);
        foreach (var tint in tints)
            color = Color.Lerp(color, tint.color.WithAlpha(1), tint.color.A * Math.Clamp((3 * Noise(place, 0.4f, 20) - 1 - tint.line.Outside(place)) / 2.5f, 0, 1));
        // Grass is richer beside water and worn beside lanes.
        color = Color.Lerp(color, lush * new Color(0.86f, 0.97f, 0.95f), 0.6f + Ground.Water.Inside(place) / 3.5f);
        // The weight is 0.45 at a lane's edge and falls to 0 about one cell outside it.
        color = Color.Lerp(color, dry * new Color(1.1f, 1.02f, 1.1f), 0.45f + Ground.InsideLane(place) / 2.2f);
        color = Color.Lerp(color, woods, Ground.WoodsAt(place) * 0.85f);
        // The sun stands to the left, and a little behind.
        var towardsSun = new Vector2(-0.25f, 0.45f);
        // Positive where the ground falls towards the sun. Red gains most and blue least, so lit
        // slopes turn warmer and the others cooler.
        var slope = Math.Clamp(HeightAt(place - towardsSun) - HeightAt(place + towardsSun), -1, 1);
        return (color * new Color(1 + slope * 0.36f, 1 + slope * 0.22f, 1 + slope * 0.06f)).WithAlpha(1);
    }

    /// <summary>
    /// The shader scales the blades by one number, for which the green of the sunlight serves.
    /// </summary>
    public override Color Shade(Color color, float light) => (color * Sunlight.ColorOf(light)).WithAlpha(Sunlight.ColorOf(light).G);

    protected override Material Prepare() => new(look) { MainTexture = Repeating(picture) };

    static float Noise(Vector2 place, float fineness, float seed) => Maths.Noise(place.X * fineness + seed, place.Y * fineness - seed);

    float HeightAt(Vector2 place)
    {
        // The unevenness grows from a factor of 1.6 on the land to 4 at four cells outside it.
        var height = Noise(place, 0.17f, 40) * (1.6f + Math.Clamp(Ground.OutsideLand(place), 0, 4) * 0.6f);
        foreach (var hill in hills)
        {
            // The first point's width sets the height of the whole hill, so a hill needs at least
            // one point. A width of 6 gives radius 3 and a crest of 1.5; halfway down, share is
            // 0.5 and the height 0.75.
            var radius = hill.Points[0].Z / 2;
            var share = Math.Clamp(-hill.Outside(place) / radius, 0, 1);
            height += 0.5f * radius * share * share * (3 - 2 * share);
        }
        return height;
    }

    public sealed class Tint
    {
        public GroundLine line;

        [Description("its alpha tells how much it covers")]
        public Color color;
    }
}
