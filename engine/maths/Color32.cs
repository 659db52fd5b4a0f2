/*
 * Packs a colour into four bytes and converts implicitly to and from Color. Going to Color and
 * back returns the same bytes, while a Color that goes the other way is clamped and rounded.
 */
namespace Vantor.Engine;

/// <summary>A colour in four bytes, as vertices and pictures hold it.</summary>
public struct Color32(byte r, byte g, byte b, byte a = 255) : IEquatable<Color32>
{
    public byte R = r, G = g, B = b, A = a;

    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);
    public static implicit operator Color32(Color c) => new(ToByte(c.R), ToByte(c.G), ToByte(c.B), ToByte(c.A));
    public static bool operator ==(Color32 a, Color32 b) => a.Equals(b);
    public static bool operator !=(Color32 a, Color32 b) => !a.Equals(b);

    public readonly bool Equals(Color32 other) => R == other.R && G == other.G && B == other.B && A == other.A;
    public override readonly bool Equals(object? other) => other is Color32 color && Equals(color);
    /// <summary>
    /// Each part has its own eight bits, so different colours never share a hash.
    /// </summary>
    public override readonly int GetHashCode() => R | G << 8 | B << 16 | A << 24;

    /// <summary>RRGGBBAA.</summary>
    public override readonly string ToString() => $"{R:X2}{G:X2}{B:X2}{A:X2}";

    /// <summary>
    /// Clamping comes first to keep the product within a byte; 0.5 gives 127.5, which rounds to the
    /// even 128.
    /// </summary>
    static byte ToByte(float x) => (byte)MathF.Round(Math.Clamp(x, 0, 1) * 255);
}
