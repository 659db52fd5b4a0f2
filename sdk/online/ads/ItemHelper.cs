namespace Vantor.SDK;

/// <summary>Reads an item reward from a row of the ad table.</summary>
public static class ItemHelper
{
    static readonly char[] separators = [' ', ':', '|', ';'];

    /// <summary>The comment names the item, and the count stands either in the views column or beside the name. Returns null otherwise.</summary>
    public static Item ToItem(this AdTag pTag)
    {
        if (string.IsNullOrWhiteSpace(pTag?.Comment))
            return null;
        try
        {
            if (pTag.value > 0 && ItemDatabase.Get(pTag.Comment.Trim().ToLowerInvariant()) is { } named)
                return new Item(named, pTag.value);
            var (count, name) = ParseItem(pTag.Comment);
            return count > 0 && ItemDatabase.Get(name) is { } counted ? new Item(counted, count) : null;
        }
        catch (Exception)
        {
            EngineLog.Error("Item not found: " + pTag.Comment);
            return null;
        }
    }

    /// <summary>Reads 5:coin, coin 5 or coin;5. Without a number it returns 0 and an empty name.</summary>
    public static (double Count, string Name) ParseItem(string input)
    {
        var text = input.Trim(separators);
        foreach (var separator in separators)
        {
            if (text.Split(separator) is not [var first, var second, ..])
                continue;
            if (IsNumber(first, out var count))
                return (count, second);
            if (IsNumber(second, out count))
                return (count, first);
        }
        return (0, "");
    }

    static bool IsNumber(string text, out double number) => double.TryParse(text, out number) && double.IsFinite(number);
}
