namespace Vantor.Game;

/// <summary>Lanes, paths or squares of one kind. The picture's alpha frays their edges.</summary>
public sealed class LaneLayer : GroundLayer
{
    // The alpha of the tint is the distance from the edge, from -1 to 1 cell. _Lane holds the fraying, the darkness of the rim and that of the middle.
    static readonly Look look = new("lane", """
        vec4 c = texture(image, at);
        float inside = tint.a * 2. - 1. + (c.a - .75) * _Lane.x;
        float cover = clamp(inside * 36., 0., 1.);
        float worn = clamp(1. - inside * 7., 0., 1.) * _Lane.y + clamp(inside * 6. - 2.3, 0., 1.) * _Lane.z;
        vec3 color = c.rgb / c.a * tint.rgb * (1. - worn * vec3(.17, .2, .3));
        return vec4(color * cover, max(cover, clamp(1. + inside * 14., 0., 1.) * .12 * _Lane.y));
        """, ("_Lane", default));

    public Texture picture;
    public GroundLine[] lines = [];
    public Color color = Color.White;

    [Description("the kind of ground that the map's cells get")]
    public Node.Tag tag = Node.Tag.Path;

    [Description("the radius of corners, in cells")]
    public float round = 1.2f;

    [Description("how far the lanes stray from their lines, in cells")]
    public float wobble = 0.12f;

    [Description("how ragged the edge is")]
    public float fray = 0.5f;

    [Description("the darkness of the edge, and of the strip between the wheel tracks")]
    public float rim = 1, middle;

    GroundField field;

    /// <summary>How far inside a lane a place lies; negative outside.</summary>
    public float Inside(Vector2 place) => field[place];

    public override bool Covers(Vector2 place) => field[place] > -0.35f - fray / 4;

    public override Color ColorAt(Vector2 place) => color.WithAlpha(Math.Clamp(0.5f + field[place] / 2, 0, 1));

    // The cool shade of the grass would turn earth grey.
    public override Color Shade(Color color, float light) => color * Color.Lerp(new(0.87f, 0.85f, 0.8f), Color.White, light);

    protected override Material Prepare()
    {
        field = new(lines, round, wobble, blend: 0.4f);
        var material = new Material(look) { MainTexture = Repeating(picture) };
        material.Set(Material.PropertyId("_Lane"), new Vector4(fray, rim, middle, 0));
        return material;
    }
}
