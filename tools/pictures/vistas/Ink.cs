/*
 * Turns colour words from a part's text, or from a fallback, into linear light, where they can be
 * mixed and scaled.
 */
namespace Cloverfold.Pictures;

/// <summary>Reads colours in linear light.</summary>
static class Ink
{
    /// <summary>
    /// Takes the first word and ignores the rest, so it can also read the colour of a light.
    /// </summary>
    public static Vector3 Of(PartText text, string key, string otherwise) => Of(text, (text.Text(key) ?? otherwise).Split(' ')[0]);

    /// <summary>Reads a list of colours.</summary>
    public static Vector3[] All(PartText text, string key, string otherwise) => Array.ConvertAll((text.Text(key) ?? otherwise).Split(' '), word => Of(text, word));

    /// <summary>Reads light: a colour and its strength.</summary>
    public static Vector3 Light(PartText text, string key, string otherwise)
    {
        // Needs two words, as a strength left out has no fallback.
        var words = (text.Text(key) ?? otherwise).Split(' ');
        return Of(text, words[0]) * float.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture);
    }

    static Vector3 Of(PartText text, string word)
    {
        if (!SKColor.TryParse(word, out var color))
            throw text.Problem($"there is no colour '{word}'");
        return new Vector3(Linear(color.Red), Linear(color.Green), Linear(color.Blue));
    }

    /// <summary>
    /// A byte of 128 gives about 0.22, not 0.5.
    /// </summary>
    static float Linear(byte part) => MathF.Pow(part / 255f, 2.2f);
}
