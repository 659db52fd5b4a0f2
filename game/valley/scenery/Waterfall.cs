namespace Vantor.Game;

/// <summary>A sheet of water that runs over an edge and falls to the object's place. It faces the player.</summary>
public sealed class Waterfall : Painter
{
    // The tint holds the place across the sheet, how much it foams, and its opacity.
    static readonly Look look = new("waterfall", """
        vec2 waves = texture(image, at).rg;
        float side = abs(tint.r - .5) * 2. + (waves.y - .5) * .25;
        float foam = clamp(waves.x * (.3 + tint.g) + (waves.y - .75 + tint.g * .7) * 1.6 + max(side - .72, 0.) * 3., 0., 1.);
        float cover = clamp((.9 - side) * 16., 0., 1.) * tint.b;
        return vec4(mix(vec3(.33, .74, .87), vec3(.95, 1., 1.), foam), 1.) * cover;
        """);

    /// <summary>Rows from the foot to the source: height and width as shares of the size, foam, opacity, and the way through the picture.</summary>
    static readonly (float Height, float Width, float Foam, float Opacity, float Way)[] rows =
        [(-0.04f, 1.15f, 1, 0, 0), (0.03f, 1.12f, 1, 1, 0.02f), (0.3f, 1.04f, 0.45f, 1, 0.08f), (0.9f, 1, 0.25f, 1, 0.26f), (1, 1, 0.75f, 1, 0.34f),
            (1.06f, 0.98f, 0.15f, 1, 0.42f), (1.3f, 0.8f, 0, 1, 0.8f), (1.36f, 0.7f, 0, 0, 0.9f)];

    [Stored] Texture waves;

    [Stored, Description("the width of the water and the height of the edge, as they are seen")]
    Vector2 size = new(1.5f, 2.5f);

    public override Bounds Bounds => new(Transform.Position + PlantBatch.Up * size.Y * 0.7f, new(size.Y * 1.6f));

    protected override void WhenCreated() => SharedMaterial = new(look) { MainTexture = waves };

    protected override void Draw(DrawList list)
    {
        if (!list.Use(null, SharedMaterial))
            return;
        var quads = list.AddQuads(rows.Length - 1);
        for (var i = 0; i < quads.Length; i++)
        {
            var row = rows[i / 4 + (i % 4 is 1 or 2 ? 1 : 0)];
            var across = i % 4 / 2;
            quads[i] = new(Transform.Position + PlantBatch.Right * ((across - 0.5f) * row.Width * size.X) + PlantBatch.Up * (row.Height * size.Y),
                new Color(across, row.Foam, row.Opacity), new(across * 0.8f, row.Way + FrameTime.Cycle(0.2, 1)));
        }
    }
}
