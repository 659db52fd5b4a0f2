namespace Vantor.Game;

/// <summary>One kind of scenery, either at given places or scattered over a stretch of land.</summary>
public sealed class Planting
{
    /// <summary>Where scattered things may stand.</summary>
    public enum Habitat
    {
        /// <summary>Any grass outside the woods.</summary>
        Grass,
        Woods,
        WoodsEdge,
        Wayside,
        Bank,
        Shallows,
    }

    /// <summary>In which state of its area a thing is seen.</summary>
    public enum Season
    {
        Always,
        Closed,
        Open,
    }

    [Description("pictures of content/map with spaces between them; one is chosen for each place")]
    public string kinds = "";

    [Description("places; the third number of a point is its size")]
    public GroundLine at = new();

    [Description("the stretch of land over which things are scattered; all of the ground if left out")]
    public Rect over = new(-Ground.Reach, -Ground.Reach, 2 * Ground.Reach, 2 * Ground.Reach);

    [Description("the share of cells that get a scattered thing")]
    public float density;

    [Description("from 0 for an even spread to 1 for a few thick drifts")]
    public float drifts;

    [Description("the kind of ground on which it is scattered")] public Habitat on;
    [Description("whether it shows always, or only while its area is closed or open")] public Season when;

    [Description("the least and the largest size")]
    public Vector2 size = new(0.85f, 1.15f);

    [Description("how far the top moves in the wind, as a share of the height")]
    public float sway;

    [Description("nothing is built or scattered within so many cells of it")]
    public float blocks;

    [Description("it lies on the ground, below shadows and everything that stands")]
    public bool flat;

    [Description("it is sorted as if x + z were so much greater: a bridge lies behind all who cross it, and its near rail in front of them")]
    public float behind;

    [Description("true or false mirrors all or none; if left out, half of them are mirrored")]
    public bool? mirrored;

    [Description("the map's cells along this line become a path, though they lie in the water")]
    public GroundLine carries = new();

    [Description("nobody walks on the map's cells along this line, though they lie on a lane")]
    public GroundLine bars = new();

    /// <summary>How well a place suits a scattered thing, from 0 to 1.</summary>
    public float Suits(Ground ground, Vector2 place)
    {
        float water = ground.Water.Inside(place), lane = ground.InsideLane(place);
        return on switch
        {
            _ when lane > -0.15f => 0,
            Habitat.Shallows => water is > 0.45f and < 1.1f ? 1 : 0,
            Habitat.Bank => water is > -0.35f and < 0.15f ? 1 : 0,
            _ when water > -0.6f => 0,
            Habitat.Wayside => lane > -0.5f ? 1 : 0,
            _ when lane > -0.45f => 0,
            Habitat.Woods => ground.WoodsAt(place),
            Habitat.WoodsEdge => ground.WoodsAt(place) is > 0 and < 0.8f ? 1 : 0,
            _ => 1 - ground.WoodsAt(place),
        };
    }
}
