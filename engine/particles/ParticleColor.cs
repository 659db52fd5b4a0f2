/*
 * Holds two colours and blends between them; a single colour is stored as both ends, so the
 * fraction makes no difference.
 */
namespace Vantor.Engine;

/// <summary>The colour that particles start with: one, or any between two (`FFD040..FF8000`).</summary>
public struct ParticleColor(Color from, Color to) : IMadeFromText
{
    public Color From = from, To = to;

    public static implicit operator ParticleColor(Color color) => new(color, color);

    public readonly Color Evaluate(float t) => Color.Lerp(From, To, t);

    void IMadeFromText.MakeFromText(string text)
    {
        // In `FFD040..FF8000` the dots are at 6, so the second colour begins at 8.
        int dots = text.IndexOf("..", StringComparison.Ordinal);
        From = (Color)TextForms.Read(typeof(Color), dots < 0 ? text : text[..dots].Trim());
        To = dots < 0 ? From : (Color)TextForms.Read(typeof(Color), text[(dots + 2)..].Trim());
    }
}
