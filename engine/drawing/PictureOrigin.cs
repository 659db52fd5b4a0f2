using System.Security.Cryptography;
using System.Text.RegularExpressions;

namespace Vantor.Engine;

/// <summary>
/// One line of a `.drawn` file, which records what pictures were generated from. It holds the source file, a hash of all sources, the shared parts
/// that were used, and the pictures: `map/barn.solid 3f2a91c0 map/kits/walls.kit#door,window > barn barn.shadow`.
/// </summary>
sealed record PictureOrigin(string Text, string Sign, string[] Shared, string[] Pictures)
{
    public const string Ending = ".drawn";

    public static PictureOrigin Of(string text, string[] shared, string[] pictures, string folder) => new(text, SignOf(text, shared, folder), shared, pictures);

    public static PictureOrigin Parse(string line)
    {
        var sides = line.Split(" > ");
        var words = sides[0].Split(' ');
        return new PictureOrigin(words[0], words[1], words[2..], sides[1].Split(' '));
    }

    public override string ToString() => $"{string.Join(' ', [Text, Sign, .. Shared])} > {string.Join(' ', Pictures)}";

    /// <summary>Whether the sources are unchanged since the pictures were drawn.</summary>
    public bool IsCurrent(string folder) => SignOf(Text, Shared, folder) == Sign;

    static string SignOf(string text, string[] shared, string folder)
    {
        var all = new StringBuilder();
        foreach (var source in (string[])[text, .. shared])
        {
            int mark = source.IndexOf('#');
            var path = Path.Combine(folder, mark < 0 ? source : source[..mark]);
            if (!File.Exists(path))
                return "gone";
            // Line endings depend on the checkout, so they must not affect the hash.
            var content = File.ReadAllText(path).ReplaceLineEndings("\n");
            if (mark < 0)
                all.Append(content);
            else
                foreach (var entry in source[(mark + 1)..].Split(','))
                    foreach (Match block in Regex.Matches(content, $@"^  {Regex.Escape(entry)}:.*\n?(?:    .*\n?)*", RegexOptions.Multiline))
                        all.Append(block.ValueSpan);
        }
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToString())).AsSpan(0, 4));
    }
}
