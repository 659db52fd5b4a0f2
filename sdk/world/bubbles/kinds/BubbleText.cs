namespace Vantor.SDK;

/// <summary>Shows a short text or a bonus.</summary>
public class BubbleText : Bubble
{
    public WorldText textMesh;

    [Description("a sliced sprite behind the text, which is kept as wide as the text needs")]
    [Stored] SpritePainter plate;

    [Description("how much wider than the text the plate is")]
    [Stored] float plateMargin = 0.4f;

    public void Set(string text)
    {
        textMesh.text = text;
        if (plate == null)
            return;
        // The width moves in steps, so that the plate does not twitch with each second of a countdown.
        const float step = 0.15f;
        var width = MathF.Ceiling((textMesh.Size.X + plateMargin) / step) * step;
        plate.Size = plate.Size with { X = Math.Max(width, plate.Size.Y) };
    }

    /// <summary>Shows 0.25 as "+25%".</summary>
    public void Set(float bonus) => Set($"+{Maths.ToInt(bonus * 100)}%");
}
