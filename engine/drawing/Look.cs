namespace Vantor.Engine;

/// <summary>
/// The shader of a material, as a small piece of GLSL. It is the body of <c>vec4 look(vec2 at, vec4 tint)</c>, which may read <c>image</c>,
/// <c>second</c> and the look's values, and returns a premultiplied colour. Keep it short, because software rendering runs it for every pixel of
/// every layer.
/// </summary>
public sealed class Look : EngineObject
{
    static readonly Dictionary<string, Look> all = [];

    const string Plain = "return texture(image, at) * tint;";

    public static readonly Look Sprite = new("sprite", Plain);

    /// <summary>The tint alone. It stands in for <see cref="Sprite"/> where there is no picture.</summary>
    public static readonly Look Flat = new("flat", "return tint;");

    /// <summary>Adds light to what lies below.</summary>
    public static readonly Look Additive = new("additive", Plain, adds: true);

    /// <summary>Adds the tint to the picture as light. A black tint leaves the picture unchanged.</summary>
    public static readonly Look Lighten = new("lighten", """
        vec4 c = texture(image, at);
        return vec4(c.rgb * tint.a + tint.rgb * c.a, c.a * tint.a);
        """);

    public static readonly Look Grayscale = new("grayscale", """
        vec4 c = texture(image, at) * tint;
        return vec4(mix(c.rgb, vec3(dot(c.rgb, vec3(.3, .59, .11))), _Grayscale.x), c.a);
        """, ("_Grayscale", Vector4.One));

    /// <summary>The shape of the picture, filled with the tint.</summary>
    public static readonly Look Silhouette = new("silhouette", "return texture(image, at).a * tint;");

    /// <summary>Frozen: the picture's light and dark in pale blue, with a white sheen running across.</summary>
    public static readonly Look Ice = new("ice", """
        vec4 c = texture(image, at) * tint;
        float light = dot(c.rgb, vec3(.3, .59, .11));
        float sheen = smoothstep(.75, 1., sin((at.x + at.y) * _Sheen.x));
        return vec4(mix(vec3(.30, .55, .80) * c.a, vec3(.90, .98, 1.) * c.a, min(1., light / max(c.a, .01) + sheen * .3)), c.a);
        """, ("_Sheen", new Vector4(60)));

    readonly (string Name, int Id, Vector4 Default)[] values;

    /// <param name="adds">Blends additively, so that what lies below is not darkened.</param>
    /// <param name="values">The names of the vec4 values that materials and property blocks may set.</param>
    public Look(string name, string body, bool adds, params (string Name, Vector4 Default)[] values)
    {
        (ObjectName, Body, Adds) = (name, body, adds);
        this.values = Array.ConvertAll(values, value => (value.Name, Material.PropertyId(value.Name), value.Default));
        all[name] = this;
    }

    public Look(string name, string body, params (string Name, Vector4 Default)[] values) : this(name, body, false, values) { }

    /// <summary>Looks with the same body share one program, and so can share a batch.</summary>
    public string Body { get; }

    public bool Adds { get; }

    /// <summary>Promises that its values change only the colour of pixels, never their alpha, as with flowing water.</summary>
    public bool HasSteadyAlpha { get; init; }

    /// <summary>Promises that every pixel has full alpha, so that the device need not blend.</summary>
    public bool IsOpaque { get; init; }

    public ReadOnlySpan<(string Name, int Id, Vector4 Default)> Values => values;

    /// <summary>Returns the look of that name, or null.</summary>
    public static Look? Find(string name) => all.GetValueOrDefault(name);

    /// <summary>Returns the look of that name. If there is none, logs it and returns the default look.</summary>
    internal static Look Named(string name)
    {
        if (Find(name) is { } look)
            return look;
        EngineLog.Error($"There is no look '{name}'{NearestNames.Hint(name, all.Keys)}");
        return Sprite;
    }
}
