namespace Vantor.SDK;

/// <summary>The ids of one level on the games services of the platforms.</summary>
public class AchievementId
{
    public static readonly AchievementId Empty = new();

    [Stored, Description("the achievement's id on each platform")] Collation[] collations = [];

    public int Count() => collations.Length;

    /// <summary>The empty text when the platform has no id.</summary>
    public string Get(PlatformType platform) => Array.Find(collations, collation => collation.Platform == platform)?.ID ?? "";

    public string Get() => Get(CurrentBundle.platform);

    public class Collation
    {
        [Stored] string id = "";
        [Stored] PlatformType platform;

        public string ID => id;
        public PlatformType Platform => platform;
    }
}
