using System.Text.RegularExpressions;

namespace Vantor.SDK;

/// <summary>Keeps passwords, tokens, sign-in codes and saved games out of logs.</summary>
static partial class Credentials
{
    /// <summary>
    /// Replaces the values of JSON fields whose names suggest a secret, and those that hold a saved game. The text may be cut off in the middle of a
    /// value.
    /// </summary>
    public static string Hide(string json) => SavedGame().Replace(SecretField().Replace(json, "$1\"***\""), "\"***");

    /// <summary>Removes JSON documents. Errors of a load quote parts of the saved game.</summary>
    public static string HideDocuments(string text) => Document().Replace(text, "{***}");

    [GeneratedRegex("""("\w{0,40}(?:password|token|secret|apikey|api_key|authkey|usercode)\w{0,40}"\s*:\s*)"(?:[^"\\]|\\.)*"?""", RegexOptions.IgnoreCase)]
    private static partial Regex SecretField();

    // Every archive begins with these letters in Base64.
    [GeneratedRegex(""" "UEsD[^"]* """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex SavedGame();

    [GeneratedRegex("""\{\s*".*""")]
    private static partial Regex Document();
}
