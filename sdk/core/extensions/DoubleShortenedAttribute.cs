namespace Vantor.SDK;

/// <summary>Marks numbers that are shown in the short form, and formats them: 1.23M for large numbers and 12 345 for smaller ones.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DoubleShortenedAttribute : Attribute
{
    static readonly string[] numberNames = MakeNames();
    static readonly int numberNamesFirstDynamic = numberNames.Length;

    /// <summary>
    /// Returns three digits and a suffix for the thousands. The number is truncated, so players never see more than they have.
    /// </summary>
    public static string ShortenNumber(double count)
    {
        if (!(count >= 1))
            return "0";
        count = Math.Floor(Math.Min(count, double.MaxValue));
        if (count < General.DoubleShortenMinValue)
            return SpacedNumber(count);
        // The digits are taken from the number's text, because arithmetic truncation would show 1150000 as 1.14M.
        Span<char> text = stackalloc char[32];
        count.TryFormat(text, out var length, "E14", CultureInfo.InvariantCulture);
        var exponent = int.Parse(text[(text.IndexOf('E') + 1)..length], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        if (exponent < 3)
            return count.ToString("F0", CultureInfo.InvariantCulture);
        // 1.23 becomes 123.
        text[1] = text[0];
        var digits = text.Slice(1, 3);
        var whole = exponent % 3 + 1;
        var shown = Math.Max(whole, digits.TrimEnd('0').Length);
        var group = exponent / 3;
        return string.Concat(digits[..whole], shown > whole ? "." : "", digits[whole..shown], group < numberNamesFirstDynamic ? numberNames[group] : "???");
    }

    /// <summary>All digits before the point, in groups of three.</summary>
    public static string SpacedNumber(double count)
    {
        if (!(count > 0))
            return "0";
        // The largest double has 309 digits.
        Span<char> digits = stackalloc char[309];
        Math.Truncate(count).TryFormat(digits, out var length, "F0", CultureInfo.InvariantCulture);
        var space = General.DoubleSpaceSymbol;
        Span<char> text = stackalloc char[length + length / 3 * space.Length];
        var end = 0;
        for (var i = 0; i < length; i++)
        {
            if (i > 0 && (length - i) % 3 == 0)
            {
                space.CopyTo(text[end..]);
                end += space.Length;
            }
            text[end++] = digits[i];
        }
        return new string(text[..end]);
    }

    // "", K, M, B, T, aa, bb ... zz, Aa, Ab ... Cq
    static string[] MakeNames()
    {
        var names = new string[100];
        new[] { "", "K", "M", "B", "T" }.CopyTo(names, 0);
        for (var i = 5; i < names.Length; i++)
        {
            var letter = (char)('a' + (i - 5) % 26);
            names[i] = $"{(i < 31 ? letter : (char)('A' + (i - 31) / 26))}{letter}";
        }
        return names;
    }
}
