namespace Vantor.Game;

/// <summary>One plate of a lid, written as its kind, its metal and its points: `bar brass c7 k7`.</summary>
public class LidPlate : IMadeFromText
{
    const float Rim = 0.3f, PlankRim = 0.7f;

    public enum Kinds
    {
        /// <summary>A strip along its points.</summary>
        Bar,
        /// <summary>A wide strip.</summary>
        Plank,
        /// <summary>A solid plate with its points as corners.</summary>
        Slab,
        /// <summary>A round plate around its first point that reaches just beyond its second.</summary>
        Disc,
    }

    public enum Metals { Brass, Copper, Silver, Patina }

    public Kinds Kind;
    public Metals Metal;
    public Vector2[] Points = [];

    [Description("how far the plate reaches beyond its points")] public float Rounding;

    public bool IsFilled => Kind == Kinds.Slab;

    /// <summary>The distance from a point of the lid to the plate's edge. It is negative on the plate.</summary>
    public float Distance(Vector2 point) => Outline2D.Distance(Points, IsFilled, point) - Rounding;

    public void MakeFromText(string text)
    {
        if (LidSpot.Split(text) is not [var kind, var metal, _, _, ..] words)
            throw new FormatException("a plate is a kind, a metal and two points or more, such as 'bar brass c7 k7'");
        (Kind, Metal, Points) = (Parse<Kinds>(kind), Parse<Metals>(metal), Array.ConvertAll(words[2..], LidSpot.Parse));
        if (IsFilled && Points.Length < 3)
            throw new FormatException("a slab needs three corners or more");
        Rounding = Kind == Kinds.Plank ? PlankRim : Rim;
        if (Kind == Kinds.Disc)
            (Rounding, Points) = (Rim + Vector2.Distance(Points[0], Points[1]), [Points[0]]);
    }

    static T Parse<T>(string word) where T : struct, Enum => Enum.TryParse(word, true, out T value) && Enum.IsDefined(value) ? value
        : throw new FormatException($"'{word}' is unknown; write one of: {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");
}
