namespace Vantor.SDK;

/// <summary>The text colours for good and bad values, and the matching outline colours.</summary>
public class FontColorSettings : DataAssetInstance<FontColorSettings>
{
    // These defaults are used when the content has no such asset.
    static readonly FontColorSettings defaults = new();

    [Stored] Color goodColor = new Color32(105, 225, 55);
    [Stored] Color goodOutlineColor = new Color32(0, 12, 55);
    [Stored] Color badColor = new Color32(255, 47, 47);
    [Stored] Color badOutlineColor = new Color32(0, 12, 55);
    [Stored] Color standartColor = new Color32(255, 255, 255);
    [Stored] Color standartOutlineColor = new Color32(3, 33, 33);
    [Stored] Color warningColor = new Color32(239, 255, 100);

    public static Color GoodColor => Current.goodColor;
    public static Color GoodOutlineColor => Current.goodOutlineColor;
    public static Color BadColor => Current.badColor;
    public static Color BadOutlineColor => Current.badOutlineColor;
    public static Color StandartColor => Current.standartColor;
    public static Color StandartOutlineColor => Current.standartOutlineColor;
    public static Color WarningColor => Current.warningColor;

    static FontColorSettings Current => Instance != null ? Instance : defaults;
}
