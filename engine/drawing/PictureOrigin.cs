using System.IO;
using System.Security.Cryptography;

namespace Vantor.Engine;

/// <summary>Tells whether a drawn picture still shows what its texts say: `3f2a91c0 map/barn.solid`, a sign of what they said, then their paths.</summary>
static class PictureOrigin
{
    public static string Of(IReadOnlyList<string> texts, string folder) => $"{SignOf(texts, folder)} {string.Join(' ', texts)}";

    public static bool IsCurrent(string origin, string folder)
    {
        var words = origin.Split(' ');
        return SignOf(words[1..], folder) == words[0];
    }

    static string SignOf(IReadOnlyList<string> texts, string folder)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var text in texts)
        {
            var path = Path.Combine(folder, text);
            if (!File.Exists(path)) return "";
            // Line ends depend on who checked the file out.
            hash.AppendData(System.Text.Encoding.UTF8.GetBytes(File.ReadAllText(path).ReplaceLineEndings("\n")));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 4));
    }
}
