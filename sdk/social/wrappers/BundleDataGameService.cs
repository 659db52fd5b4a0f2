namespace Vantor.SDK;

/// <summary>The settings of a build's games service.</summary>
public class BundleDataGameService : BundleData
{
    public string GameServiceId = "";

    public static bool autoConnect => true;
}
