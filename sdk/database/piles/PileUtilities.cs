namespace Vantor.SDK;

/// <summary>Makes the keys by which data and saved games know the entries of piles.</summary>
public static class PileUtilities
{
    const string Alphabet = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ.-:+=^!/*?&<>()[]{}@%$#";

    /// <summary>Five characters: the hash of the name as Z85.</summary>
    public static string GetKey(string name) => string.Create(5, Maths.Hash(name), static (key, hash) =>
    {
        var left = System.Buffers.Binary.BinaryPrimitives.ReverseEndianness((uint)hash);
        for (var i = key.Length - 1; i >= 0; i--)
        {
            key[i] = Alphabet[(int)(left % 85)];
            left /= 85;
        }
    });

    public static string GetFullKey(string entryName, string pileName) => GetKey(pileName) + GetKey(entryName);

    public static string GetFullKey(string entryName, Pile pile) => pile.Key + GetKey(entryName);

    /// <summary>Designers write a full key as the names of the pile and the entry with a blank between: `levels tower-1`.</summary>
    internal static string ReadKey(string text)
    {
        var blank = text?.IndexOf(' ') ?? -1;
        return blank < 0 ? text : GetFullKey(text[(blank + 1)..], text[..blank]);
    }
}
