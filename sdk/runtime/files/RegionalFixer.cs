namespace Vantor.SDK;

/// <summary>Makes numbers and dates use the same format in every region.</summary>
public static class RegionalFixer
{
    [AtStart(StartPhase.BeforeFirstScene, int.MinValue)]
    static void Init()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
    }
}
