namespace Vantor.SDK;

/// <summary>Settings of the whole game that belong to no module.</summary>
[DataAsset(DataAssetAttribute.Flags.Config)]
public class General : DataAssetInstance<General>
{
    // These defaults are used when the content has no such asset.
    static readonly General defaults = new();

    [Stored, Description("the smallest number that is shown in the short form, as in 1.5M")] double doubleShortenMinValue = 1_000_000;
    [Stored, Description("the separator between groups of three digits")] string doubleSpaceSymbol = " ";

    // These values are set only in the content. A profile can be read only with the values it was written with.
    [Stored, Description("a part of the password of saved profiles; changing it makes them unreadable")]
    string zipPassword = "", zipPasswordPrefix = "", zipPasswordTerminator = "";

    /// <summary>The smallest number that is shown in its short form.</summary>
    public static double DoubleShortenMinValue => Current.doubleShortenMinValue;

    /// <summary>The separator between groups of three digits.</summary>
    public static string DoubleSpaceSymbol => Current.doubleSpaceSymbol;

    /// <summary>The application's part of the password of saved profiles. Never show or log it.</summary>
    public static string ZipPassword => Current.zipPassword;

    /// <summary>The prefix and the suffix of that part.</summary>
    internal static string ZipPasswordPrefix => Current.zipPasswordPrefix;
    internal static string ZipPasswordTerminator => Current.zipPasswordTerminator;

    static General Current => Instance != null ? Instance : defaults;
}
