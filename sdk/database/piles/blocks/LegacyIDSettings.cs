namespace Vantor.SDK;

/// <summary>The package to which the legacy ids of a pile belong.</summary>
public class LegacyIDSettings : PileSettings, IStored
{
    public const int PackageKeyMask = Database.ExternalPackageMask;

    [Stored] string packageKey = "";
    [Stored, Description("the last local id that was handed out")] int maxID = -1;

    public string PackageKey => packageKey;
    public int PackageKeyHash { get; private set; }

    /// <summary>The last local id handed out.</summary>
    public int MaxID => maxID;

    public static int GetLocalID(int id) => id & ~PackageKeyMask;
    public static int GetPacakgeKey(int id) => id & PackageKeyMask;

    public int ApplyPackageID(int id) => PackageKeyHash | GetLocalID(id);
    public int GetNewID() => ApplyPackageID(++maxID);

    void IStored.AfterLoaded() => PackageKeyHash = Database.PackageHash(packageKey);
}
