namespace Vantor.SDK;

/// <summary>Settings of the whole game that belong to no module.</summary>
[DataAsset(DataAssetAttribute.Flags.Config)]
public class General : DataAssetInstance<General>
{
    // Stands in where the content has no such asset.
    static readonly General defaults = new();

    [Stored] double doubleShortenMinValue = 1_000_000;
    [Stored] string doubleSpaceSymbol = " ";

    // Has its value in the content alone. Profiles can be read only with the one they were written with.
    [Stored] string zipPassword = "";

    /// <summary>The smallest number that is shown in its short form.</summary>
    public static double DoubleShortenMinValue => Current.doubleShortenMinValue;

    /// <summary>What stands between groups of three digits.</summary>
    public static string DoubleSpaceSymbol => Current.doubleSpaceSymbol;

    /// <summary>The application's piece of the password of saved profiles. Never show or log it.</summary>
    public static string ZipPassword => Current.zipPassword;

    static General Current => Instance != null ? Instance : defaults;
}
