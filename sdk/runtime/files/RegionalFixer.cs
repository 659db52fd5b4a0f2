using System.Globalization;

namespace Vantor.SDK;

/// <summary>Lets numbers and dates be written and read the same way wherever the player lives.</summary>
public static class RegionalFixer
{
    [AtStart(StartPhase.BeforeFirstScene, int.MinValue)]
    static void Init()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
    }
}
