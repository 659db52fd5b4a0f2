namespace Vantor.SDK;

public static class _PlayerExperienceHelper
{
    /// <summary>The experience that is missing for the next level.</summary>
    public static double ExpNeedToLevel(this Player player) => ExpNeedToLevel(player, player.level + 1);

    public static double ExpNeedToLevel(this Player player, int level) =>
        Math.Max(PlayerExperience.ExpBetweenLevels(player.level, level) - player.Items().Experience.Count, 0);

    /// <summary>Gives the player the experience that is missing for the next level.</summary>
    public static void LevelUp(this Player player) => player.Items().AddItem(Item.ExperienceID, ExpNeedToLevel(player), null, ProcessMethod.NoCheck);

    /// <summary>The quarter of the level that the player is in, from 0 to 3.</summary>
    public static int LevelQuater(this Player player)
    {
        var required = PlayerExperience.ExpAtLevel(player.level);
        return required == 0 ? 0 : (int)Math.Clamp(player.Items().Experience.Count / (required / 4), 0, 3);
    }
}
