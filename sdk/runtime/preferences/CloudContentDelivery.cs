namespace Vantor.SDK;

/// <summary>Tells from where content is downloaded.</summary>
public static class CloudContentDelivery
{
    public const string AddressAssetName = "ccdAddress";

    /// <summary>The placeholder for <see cref="LoadPath"/> in the settings of downloadable content.</summary>
    public const string LoadPathValue = "{Vantor.SDK.CloudContentDelivery.LoadPath}";

    static string loadPath = "";

    /// <summary>Empty when the content names no address.</summary>
    public static string LoadPath
    {
        get
        {
            if (loadPath.Length == 0 && AssetStore.Load<TextAsset>(AddressAssetName) is { } address)
            {
                loadPath = address.Text;
                AssetStore.Release(address);
            }
            return loadPath;
        }
    }
}
