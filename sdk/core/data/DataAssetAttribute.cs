namespace Vantor.SDK;

/// <summary>Tells the data asset tools how to name and store the assets of a class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class DataAssetAttribute(string assetName, DataAssetAttribute.Flags assetType) : Attribute
{
    [Flags]
    public enum Flags
    {
        Separate = 0,
        Managed = 1,
        Nested = 2,
        Hidden = 4,
        DisableAutoNaming = 8,
        Config = Managed | Nested | Hidden,
        Editor = 16,
    }

    /// <summary>An asset that decides whether the registry may return it.</summary>
    public interface IValidator
    {
        bool IsIncluded { get; }
    }

    public DataAssetAttribute(Flags assetType) : this("", assetType) { }

    public DataAssetAttribute(string assetName) : this(assetName, Flags.Separate) { }

    public DataAssetAttribute() : this("", Flags.Separate) { }

    public string AssetName { get; } = assetName;
    public Flags AssetType { get; } = assetType;
}
