namespace Vantor.SDK;

/// <summary>The kinds of pictures of a promoted game. The numbers are saved.</summary>
public enum PromoType : byte
{
    Landscape = 0,
    Icon = 1,
    Portrait = 2,
}
