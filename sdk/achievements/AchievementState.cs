namespace Vantor.SDK;

public enum AchievementState : byte
{
    Hidden = 0,
    Revealed = 1,
    Unlocked = 2,
    Completed = 3,
}
