using System.Globalization;
using System.Text;

namespace Vantor.SDK;

/// <summary>Marks numbers that are shown in the short form, and owns that form: 1.23M, and 12 345 below it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DoubleShortenedAttribute : Attribute
{
    static readonly string[] numberNames = MakeNames();
    static readonly int numberNamesFirstDynamic = numberNames.Length;

    /// <summary>Three digits and a letter for the thousands. Cut, not rounded: nobody is shown more than they have.</summary>
    public static string ShortenNumber(double count)
    {
        if (!(count >= 1))
            return "0";
        count = Math.Floor(Math.Min(count, double.MaxValue));
        if (count < General.DoubleShortenMinValue)
            return SpacedNumber(count);
        // Digits from the text of the number: cutting them off by calculation shows 1150000 as 1.14M.
        var text = count.ToString("E14", CultureInfo.InvariantCulture);
        var exponent = int.Parse(text.AsSpan(text.IndexOf('E') + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        if (exponent < 3)
            return count.ToString("F0", CultureInfo.InvariantCulture);
        var whole = exponent % 3 + 1;
        var digits = $"{text[0]}{text.AsSpan(2, 2)}".Insert(whole, ".").TrimEnd('0').TrimEnd('.');
        var group = exponent / 3;
        return digits + (group < numberNamesFirstDynamic ? numberNames[group] : "???");
    }

    /// <summary>All digits before the point, in groups of three.</summary>
    public static string SpacedNumber(double count)
    {
        if (!(count > 0))
            return "0";
        var text = new StringBuilder(Math.Truncate(count).ToString("F0", CultureInfo.InvariantCulture));
        for (var i = text.Length - 3; i > 0; i -= 3)
            text.Insert(i, General.DoubleSpaceSymbol);
        return text.ToString();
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
