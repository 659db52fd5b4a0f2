/*
 * Sorts the entries of a text into colours and numbers by the form of their values; asking for one
 * that is not there throws an error naming the text and the key.
 */
namespace Cloverfold.Pictures;

/// <summary>The colours and measures of one kind of ground.</summary>
sealed class GroundText
{
    readonly DataNode node;
    readonly Dictionary<string, Vector3> colors = [];
    readonly Dictionary<string, float> numbers = [];

    /// <summary>
    /// Six hexadecimal digits are a colour even if they are all decimal, so 123456 is no number,
    /// while 0.1234 is one. Other values are passed over here.
    /// </summary>
    public GroundText(DataNode node)
    {
        this.node = node;
        // The values are parsed once, because they are read for millions of points.
        foreach (var entry in node.Entries)
            if (entry.Value.Text is { Length: 6 } text && int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int color))
                colors[entry.Key!] = new Vector3(color >> 16, color >> 8 & 255, color & 255) / 255;
            else if (float.TryParse(entry.Value.Text, CultureInfo.InvariantCulture, out float number))
                numbers[entry.Key!] = number;
    }

    public string? Kind => node.Find("kind")?.Text;

    public Vector3 Color(string key) => colors.TryGetValue(key, out var color) ? color : throw Missing(key);
    public float Number(string key) => numbers.TryGetValue(key, out float number) ? number : throw Missing(key);

    /// <summary>
    /// Returns the error for the caller to throw, so that it fits into an expression.
    /// </summary>
    public InvalidDataException Missing(string key) => new($"{node}: '{key}' is missing");
}
