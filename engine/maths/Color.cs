/*
 * Holds a colour as four floats and does its arithmetic by converting to Vector4 and back, so the
 * operators act on alpha as well. They don't clamp, so a sum can exceed 1 until a conversion to
 * Color32 limits it. Text is read and written through Color32, which leaves 256 steps for each
 * part.
 */
namespace Vantor.Engine;

/// <summary>A colour with parts from 0 to 1, not premultiplied.</summary>
public struct Color(float r, float g, float b, float a = 1) : IEquatable<Color>
{
    public float R = r, G = g, B = b, A = a;

    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    public static Color Grey => new(0.5f, 0.5f, 0.5f);
    public static Color Red => new(1, 0, 0);
    public static Color Green => new(0, 1, 0);
    public static Color Blue => new(0, 0, 1);
    public static Color Yellow => new(1, 0.92f, 0.016f);
    /// <summary>
    /// A default value bypasses the constructor, so alpha is 0 here and not the parameter's default
    /// of 1.
    /// </summary>
    public static Color Clear => default;

    /// <summary>The same colour with another alpha.</summary>
    public readonly Color WithAlpha(float alpha) => new(R, G, B, alpha);

    /// <summary>
    /// Because t is clamped, the result never passes either end.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) => Vector4.Lerp(from, to, Math.Clamp(t, 0, 1));

    /// <summary>Reads RRGGBB or RRGGBBAA, with or without a leading #.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Set first, so that failed parsing hands out Clear.
        color = default;
        if (text.StartsWith("#"))
            text = text[1..];
        // The length is checked once the # is gone. AllowHexSpecifier accepts neither signs nor
        // spaces, so only hex digits pass.
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // Six digits get an opaque alpha: FF8000 becomes FF8000FF.
        if (text.Length == 6)
            value = value << 8 | 255;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color operator *(Color a, Color b) => (Vector4)a * (Vector4)b;
    /// <summary>
    /// Alpha is scaled too: White * 0.5f is half transparent.
    /// </summary>
    public static Color operator *(Color a, float b) => (Vector4)a * b;
    public static Color operator +(Color a, Color b) => (Vector4)a + (Vector4)b;
    public static Color operator -(Color a, Color b) => (Vector4)a - (Vector4)b;
    public static bool operator ==(Color a, Color b) => a.Equals(b);
    public static bool operator !=(Color a, Color b) => !a.Equals(b);
    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);
    public static implicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public readonly bool Equals(Color other) => (Vector4)this == (Vector4)other;
    public override readonly bool Equals(object? other) => other is Color color && Equals(color);
    public override readonly int GetHashCode() => HashCode.Combine(R, G, B, A);

    /// <summary>RRGGBBAA.</summary>
    public override readonly string ToString() => ((Color32)this).ToString();
}
