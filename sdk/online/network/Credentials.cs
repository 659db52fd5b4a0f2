using System.Text.RegularExpressions;

namespace Vantor.SDK;

/// <summary>Keeps passwords and tokens out of logs.</summary>
static partial class Credentials
{
    /// <summary>Replaces the values of JSON fields whose names suggest a secret. The text may be cut off in the middle of a value.</summary>
    public static string Hide(string json) => SecretField().Replace(json, "$1\"***\"");

    [GeneratedRegex("""("\w{0,40}(?:password|token|secret|apikey|api_key|authkey)\w{0,40}"\s*:\s*)"(?:[^"\\]|\\.)*"?""", RegexOptions.IgnoreCase)]
    private static partial Regex SecretField();
}
