namespace Vantor.Game;

/// <summary>
/// Rivers and ponds with their banks. The water lies below the grass, so the far banks show their earth. Where the bank is flat it is a beach.
/// </summary>
public sealed class WaterLayer : GroundLayer
{
    // The tint holds the distance from the grass (-1 to 1), the depth (-1 to 3), how flat the bank is, and the sunlight.
    static readonly Look look = new("water", """
        vec4 earth = texture(image, at);
        vec2 waves = texture(second, at + _Flow.xy).rg;
        float ragged = earth.a - .75;
        float inside = tint.r * 2. - 1. + ragged * .45;
        float depth = tint.g * 4. - 1. + ragged * .07;
        float swell = abs(fract(waves.y * 2.5 + _Flow.z) - .5) * 2.;
        vec3 sand = earth.rgb / earth.a;
        float down = clamp(inside / max(inside - depth, .01), 0., 1.);
        vec3 wall = mix(vec3(.52, .42, .33), vec3(.84, .7, .56), min(down * 1.7, 1.));
        vec3 bank = sand * mix(wall, vec3(1.02 - down * down * .13), tint.b) * tint.a;
        vec3 water = mix(vec3(.36, .8, .87), vec3(.19, .6, .82), clamp(depth * .5 + waves.y * .5 - .4, 0., 1.));
        water = mix(sand * mix(vec3(.42, .86, 1.1), vec3(.68, 1.04, 1.25), tint.b), water, clamp(depth * 1.7, 0., 1.));
        float light = waves.x * waves.x * (.05 + .42 * swell * swell * swell);
        float foam = clamp((.035 + .07 * swell - depth) * 40., 0., .85) + clamp(1. - abs(depth - .14 - .16 * swell) * 40., 0., 1.) * (1. - swell) * .45;
        water = mix(water, vec3(.95, 1., .99), min(light + foam, 1.));
        float cover = clamp(inside * 36., 0., 1.);
        return vec4(mix(bank, water, clamp(depth * 50., 0., 1.)) * cover, max(cover, clamp(1. + inside * 12., 0., 1.) * .14));
        """, ("_Flow", default)) { HasSteadyAlpha = true };

    static readonly int flow = Material.PropertyId("_Flow");

    public Texture bank, waves;
    public GroundLine[] lines = [];

    [Description("where the banks are flat and sandy")]
    public GroundLine[] beaches = [];

    GroundField field;

    /// <summary>How far from its bank a place in the water lies; negative on land.</summary>
    public float Inside(Vector2 place) => field[place];

    public override bool Covers(Vector2 place) => field[place] > -0.55f - FlatnessAt(place) * 0.75f;

    public override Color ColorAt(Vector2 place)
    {
        var flatness = FlatnessAt(place);
        // The eye looks down past the edge of the grass, and meets the water a little farther on.
        var depth = field[place + new Vector2(0.3f * (1 - flatness))];
        return new(0.5f + (field[place] + 0.05f + flatness * 0.7f) / 2, (MathF.Min(depth, field[place] + 0.12f) + 1) / 4, flatness);
    }

    public override Color Shade(Color color, float light) => color.WithAlpha(Sunlight.ColorOf(light).G);

    /// <summary>Moves the waves to where they are at a time.</summary>
    public void Flow() => Material.Set(flow, new Vector4(FrameTime.Cycle(-0.014, 1), FrameTime.Cycle(0.02, 1), FrameTime.Cycle(0.22, 1), 0));

    protected override Material Prepare()
    {
        field = new(lines, round: 8, wobble: 0.36f, blend: 1.8f);
        var material = new Material(look) { MainTexture = Repeating(bank) };
        material.Set(Material.PropertyId("_SecondTex"), Repeating(waves));
        return material;
    }

    float FlatnessAt(Vector2 place)
    {
        var flatness = Math.Clamp(Maths.Noise(place.X * 0.21f + 5, place.Y * 0.21f) * 5 - 2.9f, 0, 0.7f);
        foreach (var beach in beaches)
            flatness = MathF.Max(flatness, Math.Clamp(0.5f - beach.Outside(place) / 2, 0, 1));
        return flatness;
    }
}
