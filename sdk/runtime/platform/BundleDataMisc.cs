namespace Vantor.SDK;

/// <summary>Switches that are on in a build, by name. The running game may add and remove some.</summary>
public class BundleDataMisc : BundleData
{
    public List<string> parameterList = [];
}
