namespace Vantor.SDK;

/// <summary>The named switches that are on in a build. The running game may add and remove them.</summary>
public class BundleDataMisc : BundleData
{
    [Description("the names of the switches that are on in this build")] public List<string> parameterList = [];

    /// <summary>Whether the running build has the parameter. Every build has the empty one.</summary>
    public static bool HasParameter(string parameter) =>
        string.IsNullOrEmpty(parameter) || (BundleManager.GetData<BundleDataMisc>() is { } data && data.parameterList.Contains(parameter));
}
