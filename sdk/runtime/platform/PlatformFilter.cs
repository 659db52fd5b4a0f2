/*
 * Matches a platform against either one exact platform or a whole group.
 */
namespace Vantor.SDK;

/// <summary>A platform, or all of a group.</summary>
public class PlatformFilter
{
    public PlatformGroup group;

    [Description("NONE for the whole group")]
    public PlatformType platform;

    public bool isSoft => platform == PlatformType.NONE;

    /// <summary>
    /// Once platform is set, group is ignored; ANDROID with NONE passes AMAZON.
    /// </summary>
    public bool CheckPlatform(PlatformType plat) => plat == platform || (isSoft && plat.Group() == group);

    public override string ToString() => $"{group}/{(isSoft ? "Any" : platform)}";
}
