namespace Vantor.Game;

/// <summary>Tells for every place how far inside some lines it lies, in cells. The value is negative outside them.</summary>
public sealed class GroundField
{
    /// <summary>Places that lie farther outside all have this distance.</summary>
    public const float Far = 3;

    /// <summary>The field holds two values for each cell along an axis.</summary>
    const int Side = 4 * Ground.Reach + 1;

    readonly float[] inside = new float[Side * Side];

    /// <param name="round">The radius of corners.</param>
    /// <param name="wobble">How far the lines stray from their course and their width.</param>
    /// <param name="blend">Over so many cells the tip of land between two lines that meet is rounded.</param>
    public GroundField(GroundLine[] lines, float round, float wobble, float blend)
    {
        Array.Fill(inside, -Far);
        var own = lines.Length > 0 ? new float[inside.Length] : null;
        foreach (var line in lines)
        {
            var steps = line.Rounded(round).ConvertAll(point => point + wobble * new Vector3(Stray(point, 0), Stray(point, 40), 2 * Stray(point, 80)));
            Array.Fill(own, float.NegativeInfinity);
            for (var i = 0; i < steps.Count; i++)
                Draw(steps[Math.Max(i - 1, 0)], steps[i], own);
            for (var i = 0; i < own.Length; i++)
                if (own[i] > float.NegativeInfinity)
                {
                    var overlap = inside[i] > -Far ? MathF.Max(0, blend - MathF.Abs(own[i] - inside[i])) : 0;
                    inside[i] = MathF.Max(own[i], inside[i]) + overlap * overlap / (4 * blend);
                }
        }

        static float Stray(Vector3 point, float seed) => 2 * Maths.Noise(point.X * 0.37f + seed, point.Y * 0.37f) - 1;
    }

    public float this[Vector2 place]
    {
        get
        {
            var at = Vector2.Clamp((place + new Vector2(Ground.Reach)) * 2, Vector2.Zero, new(Side - 1.001f));
            int x = (int)at.X, z = (int)at.Y, first = x + z * Side;
            return float.Lerp(float.Lerp(inside[first], inside[first + 1], at.X - x), float.Lerp(inside[first + Side], inside[first + Side + 1], at.X - x), at.Y - z);
        }
    }

    /// <summary>Adds a stretch to the field of its line alone.</summary>
    static void Draw(Vector3 from, Vector3 to, float[] line)
    {
        var reach = new Vector3(MathF.Max(from.Z, to.Z) / 2 + Far);
        Vector3 low = Vector3.Min(from, to) - reach, high = Vector3.Max(from, to) + reach;
        for (int z = Index(low.Y), lastZ = Index(high.Y), lastX = Index(high.X); z <= lastZ; z++)
            for (var x = Index(low.X); x <= lastX; x++)
            {
                ref var at = ref line[x + z * Side];
                at = MathF.Max(at, -GroundLine.Outside(new Vector2(x, z) / 2 - new Vector2(Ground.Reach), from, to));
            }

        static int Index(float place) => Math.Clamp((int)((place + Ground.Reach) * 2), 0, Side - 1);
    }
}
