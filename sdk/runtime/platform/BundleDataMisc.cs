namespace Vantor.SDK;

/// <summary>Switches that are on in a build, by name. The running game may add and remove some.</summary>
public class BundleDataMisc : BundleData
{
    public List<string> parameterList = [];

    /// <summary>Whether the running build has the parameter. Every build has the empty one.</summary>
    public static bool HasParameter(string parameter) =>
        string.IsNullOrEmpty(parameter) || (BundleManager.GetData<BundleDataMisc>() is { } data && data.parameterList.Contains(parameter));
}
