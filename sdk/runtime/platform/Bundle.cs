namespace Vantor.SDK;

/// <summary>Describes one build of the game: for which platform, and with which settings.</summary>
public class Bundle : DataAsset, IStored
{
    [Description("the identifier of the application")]
    public string BundleName = "";

    public PlatformType Platform;
    public List<BundleData> data = [];

    public bool IsIOS => Platform == PlatformType.IOS;
    public bool IsAndroid => Platform.Group() == PlatformGroup.ANDROID;
    public bool IsWeb => Platform.Group() == PlatformGroup.WEBGL;

    /// <summary>The first block of that class, or null.</summary>
    public T GetData<T>() where T : BundleData
    {
        foreach (var block in data)
            if (block is T found)
                return found;
        return null;
    }

    public override string ToString() => $"{BundleName} ({Platform})";

    void IStored.AfterLoaded()
    {
        foreach (var block in data)
            if (block != null)
                block.Owner = this;
    }
}
