using System.Security.Cryptography;
using System.Text.RegularExpressions;

namespace Vantor.SDK;

/// <summary>String formats that servers, statistics and saves depend on.</summary>
public static partial class StringUtils
{
    public const char Slash = '/';
    public const char AntiSlash = '\\';

    const string Base64Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

    [GeneratedRegex(@"\\[uU]([0-9A-Fa-f]{4})")]
    private static partial Regex UnicodeEscape { get; }

    /// <summary>The local time in whole seconds since the year 1.</summary>
    public static string time => (DateTime.Now.Ticks / TimeSpan.TicksPerSecond).ToString(CultureInfo.InvariantCulture);

    public static string FixSlashes(string str) => str.Replace(AntiSlash, Slash);

    /// <summary>Groups of three digits with spaces between them.</summary>
    public static string formatPrice(int pPrice) => pPrice.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', ' ');

    /// <summary>Replaces escapes such as \u0041 by their characters, unless all of them are written with a capital U.</summary>
    public static string UnicodeToCharacter(string inStr) => !inStr.Contains("\\u") ? inStr : UnicodeEscape.Replace(inStr,
        match => ((char)int.Parse(match.Groups[1].ValueSpan, NumberStyles.HexNumber, CultureInfo.InvariantCulture)).ToString());

    public static string Md5Sum(string strToEncrypt, string pSole) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(strToEncrypt + pSole)));

    /// <summary>Spaces become %20.</summary>
    public static string EscapeURL(string url) => Uri.EscapeDataString(url);

    public static string Encode(byte[] _zipBytes) => Convert.ToBase64String(_zipBytes);

    /// <summary>Decodes Base64, and tolerates missing padding and invalid characters.</summary>
    public static byte[] Decode(string _base64string)
    {
        if (string.IsNullOrEmpty(_base64string))
            return [];
        try
        {
            return Convert.FromBase64String(_base64string);
        }
        catch (FormatException)
        {
            return DecodeLeniently(_base64string.TrimEnd('='));
        }
    }

    static byte[] DecodeLeniently(string letters)
    {
        var result = new byte[letters.Length * 6 / 8];
        int bits = 0, count = 0, length = 0;
        foreach (var letter in letters)
        {
            if (letter > 'z')
                throw new FormatException($"'{letter}' is no letter of Base64.");
            bits = bits << 6 | Math.Max(0, Base64Letters.IndexOf(letter));
            count += 6;
            if (count < 8)
                continue;
            count -= 8;
            result[length++] = (byte)(bits >> count);
        }
        return result;
    }
}
