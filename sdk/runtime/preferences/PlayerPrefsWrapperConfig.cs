namespace Vantor.SDK;

/// <summary>Where a build keeps its small values.</summary>
public class PlayerPrefsWrapperConfig : BundleData
{
    public PlayerPrefsTag playerPrefsWrapper = new();
}
