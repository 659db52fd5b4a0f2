/*
 * Describes one achievement as stored in the database: its texts, flags, levels and the template
 * of its step counter. Achievement reads it for its whole behaviour, taking levels from the array
 * or, when isUnlimited is set, from the formulas.
 */
namespace Vantor.SDK;

[AssetHome("databases/achievements")]
public class AchievementData : DatabaseEntry<AchievementDatabase, AchievementData, AchievementDatabase.CategorySettings>
{
    [Stored, Description("the key of its title; left out, its name")] string title;
    [Stored, Description("the key of a text in which {0} is the goal; left out, the title's key with _description")] string description;
    [Stored, Description("whether it stays a secret until its goal is met")] bool isHidden;
    [Stored, Description("whether it also counts while another player's profile is shown")] bool isMultiplayer;
    [Stored, Description("whether endlessSetting gives its levels")] bool isUnlimited;
    [Stored, Description("the formulas of its levels when isUnlimited is set")] AchievementEndless endlessSetting;
    [Stored] AchievementLevel[] levels = [new()];
    [Stored, Description("the template with the AchievementObserver that counts its steps")] SceneObject holder;

    public string Title => title ?? ObjectName;
    /// <summary>
    /// A title "eggs" without a description of its own gives the key "eggs_description".
    /// </summary>
    public string Description => description ?? Title + "_description";
    public bool IsHidden => isHidden;
    public bool IsMultiplayer => isMultiplayer;
    public bool IsUnlimited => isUnlimited;
    public AchievementLevel[] Levels => levels;
    public SceneObject Holder => holder;
    /// <summary>
    /// A single level with a goal of 1 is the plain case; more levels or a higher goal make it
    /// incremental.
    /// </summary>
    public bool IsIncremental => levels.Length > 1 || levels is [{ Goal: > 1 }];

    /// <summary>
    /// Needs endlessSetting, which has no default; Achievement calls this only when IsUnlimited is
    /// true.
    /// </summary>
    public AchievementLevel GetUnlimitedLevel(int level) => endlessSetting.GetLevel(level);
}
