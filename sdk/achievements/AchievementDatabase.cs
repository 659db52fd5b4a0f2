/*
 * Gives achievements a database type of their own, whose category settings add nothing to the
 * base.
 */
namespace Vantor.SDK;

public class AchievementDatabase : Database<AchievementDatabase, AchievementData, AchievementDatabase.CategorySettings>
{
    public class CategorySettings : Settings;
}
