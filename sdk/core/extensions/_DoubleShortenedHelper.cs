namespace Vantor.SDK;

public static class _DoubleShortenedHelper
{
    /// <summary>The number as players read it: 999 999, 1M, 1.23M.</summary>
    public static string ToStringShortened(this double number) => DoubleShortenedAttribute.ShortenNumber(number);

    public static string ToStringShortened(this float number) => DoubleShortenedAttribute.ShortenNumber(number);
}
