namespace Vantor.SDK;

public static class _StringLocale
{
    /// <summary>Whether there is a key at all.</summary>
    public static bool IsAssigned(this StringLocale _str) => !string.IsNullOrEmpty(_str?.Tag);
}
