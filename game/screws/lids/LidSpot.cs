namespace Vantor.Game;

/// <summary>A point of a lid's grid, written as on a chessboard: a1 is the lower left corner, g7 the middle and m13 the upper right.</summary>
public static class LidSpot
{
    const int Count = 13;
    const float Step = 0.4f;

    public static string[] Split(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Returns the point in the lid's units, measured from its middle.</summary>
    public static Vector2 Parse(string name)
    {
        if (name.Length < 2 || name[0] is < 'a' or >= (char)('a' + Count) || !int.TryParse(name.AsSpan(1), out var row) || row is < 1 or > Count)
            throw new FormatException($"'{name}' is no point of the lid; those go from a1 to m13");
        return new Vector2(name[0] - 'a' - Count / 2, row - 1 - Count / 2) * Step;
    }
}
