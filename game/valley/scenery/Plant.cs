namespace Vantor.Game;

/// <summary>One tree, flower, rock or other piece of scenery. It is no scene object: a <see cref="PlantBatch"/> draws it.</summary>
public sealed class Plant
{
    internal const float FaintOpacity = 0.4f, FadeTime = 0.2f;

    double fadedAt = double.MinValue;

    public Planting Planting;
    public Sprite Picture, Shadow;
    public Vector2 Place;
    public float Size;
    public bool IsMirrored;

    /// <summary>Its cell, if it gives way to what is built there.</summary>
    public Node Node;

    /// <summary>The frame time at which it was last tapped.</summary>
    public double TappedAt = double.MinValue;

    /// <summary>Whether what lies behind it shines through.</summary>
    public bool IsFaint
    {
        get;
        set
        {
            if (field == value)
                return;
            // A fade that is reversed goes on from where it is.
            var now = FrameTime.ExactNow;
            (field, fadedAt) = (value, now - Math.Max(fadedAt + FadeTime - now, 0));
        }
    }

    /// <summary>Plants with a greater depth are drawn first.</summary>
    public float Depth => Place.X + Place.Y + Planting.behind;

    /// <summary>How large it is in the light of its cell: what belongs to closed or to open land shrinks and grows as the light changes.</summary>
    public float SizeIn(float light) => Node != null && !Node.IsFree(null) ? 0 : Size * Planting.when switch
    {
        Planting.Season.Closed => 1 - light * light,
        Planting.Season.Open => light * (1 + 2 * light * (1 - light)),
        _ => 1,
    };

    /// <summary>How solid it is drawn.</summary>
    public float Opacity
    {
        get
        {
            var done = (float)Math.Min((FrameTime.ExactNow - fadedAt) / FadeTime, 1);
            return 1 - (1 - FaintOpacity) * (IsFaint ? done : 1 - done);
        }
    }

    /// <summary>How high it stands on open land.</summary>
    public float Height => Picture.Bounds.Max.Y * SizeIn(1);

    /// <summary>Whether it covers some of the ground on which a thing stands. A bridge does not, as its deck and its rails must look alike.</summary>
    public bool Hides(Vector3 place, Vector3 size)
    {
        var (away, half) = (place - new Vector3(Place.X, 0, Place.Y), (size.X + size.Z) / MathF.Sqrt(8));
        float toRight = Vector3.Dot(away, PlantBatch.Right), up = Vector3.Dot(away, PlantBatch.Up);
        return !Planting.flat && Planting.behind == 0 && up > 0 && up - half / 2 < Height && MathF.Abs(toRight) < half + Picture.Bounds.Extents.X * Size;
    }

    /// <summary>How far its top leans to the right now, as a share of its height.</summary>
    public float Lean(Vector2 wind)
    {
        var phase = (Place.X - Place.Y) * 0.5f + Size * 9;
        var lean = Planting.sway * (0.6f + 0.4f * MathF.Sin(wind.X - phase * 0.3f)) * MathF.Sin(wind.Y - phase);
        var sinceTap = (float)(FrameTime.ExactNow - TappedAt);
        return sinceTap < 1 ? lean + 0.09f * MathF.Sin(sinceTap * 20) * (1 - sinceTap) * (1 - sinceTap) : lean;
    }
}
