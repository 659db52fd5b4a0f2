namespace Vantor.SDK;

/// <summary>The fonts that some languages need in place of the usual ones.</summary>
public class LanguageFontSwapperSettings : DataAssetInstance<LanguageFontSwapperSettings>
{
    [Stored] SwapInfo[] swappers = [];

    /// <summary>Empty if the content has no such asset.</summary>
    public static SwapInfo[] Swappers => Instance == null ? null : Instance.swappers;

    /// <summary>Returns null for a language that uses the normal fonts.</summary>
    public static SwapInfo GetInfo(LanguageCode _code) => Swappers is { } known ? Array.Find(known, info => info.Code == _code) : null;

    public class SwapInfo
    {
        public LanguageCode Code;
        public SwapTarget[] Swaps = [new()];
    }

    public class SwapTarget
    {
        public Font Source;
        public Font Target;

        [Description("factors; the size stays with one that is not above 0")]
        public float fontResize = -1, spacingResize = 1;

        [Description("enables rich text tags")]
        public bool enrichText;
    }
}
