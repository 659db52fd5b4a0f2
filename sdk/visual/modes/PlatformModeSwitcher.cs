namespace Vantor.SDK;

/// <summary>Shows the mode named like the filter that fits the running build best, such as "Mobile/Any", or the mode "Default".</summary>
public class PlatformModeSwitcher : ModeSwitcher
{
    const string defaultName = "Default";

    [Description("each filter selects the mode that is named like it")] public List<PlatformFilter> PlatformSet = [];

    protected override void WhenEnabled()
    {
        var platform = CurrentBundle.platform;
        var filter = PlatformSet.Find(one => !one.isSoft && one.CheckPlatform(platform)) ?? PlatformSet.Find(one => one.CheckPlatform(platform));
        SetMode(filter == null ? defaultName : filter.ToString());
    }
}
