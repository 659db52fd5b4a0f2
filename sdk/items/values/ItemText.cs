namespace Vantor.SDK;

/// <summary>Reads the short form in which designers write an amount: "wheat 5", "wheat:5", or "wheat" for one.</summary>
static class ItemText
{
    public static (int Id, string Count) Split(string text)
    {
        var parts = text.Split([' ', ':'], 2, StringSplitOptions.TrimEntries);
        return (EntryNames.Find(typeof(ItemDatabase), parts[0]), parts.Length > 1 ? parts[1] : "1");
    }

    public static (int Id, double Count) Read(string text)
    {
        var (id, written) = Split(text);
        if (!double.TryParse(written, NumberStyles.Float, CultureInfo.InvariantCulture, out var count) || !double.IsFinite(count))
            throw new FormatException($"'{written}' is not a count: write the item and a number, as in wheat 5");
        return (id, count);
    }
}
