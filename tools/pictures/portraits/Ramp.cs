namespace Cloverfold.Pictures;

/// <summary>The light, base and shade tones of a colour: `FFE9D0 FFD0A6 F2A27A`.</summary>
sealed class Ramp(string text)
{
    readonly string[] colors = text.Split(' ');

    /// <summary>The tones by index: 0 light, 1 base, 2 shade, 3 for outlines, 4 for warm shadows.</summary>
    public string this[int index] => index switch
    {
        3 => Mix(colors[1], (r, g, b) => (0.775f * r - 0.25f * g - 0.025f * b, -0.06f * r + 0.48f * g - 0.02f * b, -0.058f * r - 0.195f * g + 0.64f * b)),
        4 => Mix(colors[2], (r, g, b) => (0.82f * r, 0.62f * g, 0.56f * b)),
        _ => "#" + colors[index],
    };

    /// <summary>Gradients with light from the upper left: L for long forms, R for round ones.</summary>
    public (string Long, string Round) Gradients(string name) =>
        ($"""<linearGradient id="{name}L" x1=".15" y1="0" x2=".75" y2="1">{Stops(".45")}</linearGradient>""",
        $"""<radialGradient id="{name}R" cx=".36" cy=".28" r=".82">{Stops(".42")}</radialGradient>""");

    string Stops(string middle) =>
        $"""<stop offset="0" stop-color="{this[0]}"/><stop offset="{middle}" stop-color="{this[1]}"/><stop offset="1" stop-color="{this[2]}"/>""";

    static string Mix(string color, Func<float, float, float, (float, float, float)> mix)
    {
        var from = SKColor.Parse(color);
        var (r, g, b) = mix(from.Red, from.Green, from.Blue);
        return $"#{Part(r):X2}{Part(g):X2}{Part(b):X2}";

        static byte Part(float value) => (byte)Math.Clamp(value, 0, 255);
    }
}
