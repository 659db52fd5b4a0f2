namespace Vantor.SDK;

/// <summary>Settings that differ from build to build.</summary>
public abstract class BundleData : DataAsset
{
    /// <summary>The build that lists this block.</summary>
    [NonSerialized] public Bundle Owner;

    public bool IsIOS => Owner != null && Owner.IsIOS;
    public bool IsAndroid => Owner != null && Owner.IsAndroid;
}
