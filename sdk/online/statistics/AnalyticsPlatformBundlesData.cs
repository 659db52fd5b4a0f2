namespace Vantor.SDK;

/// <summary>The analytics platform's configuration for one build. The game does not read it.</summary>
public class AnalyticsPlatformBundlesData : BundleData
{
    [Description("name of the platform's configuration for this build")]
    public string currentData = "";
}
