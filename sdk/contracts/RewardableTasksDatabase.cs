namespace Vantor.SDK;

public class RewardableTasksDatabase : Database<RewardableTasksDatabase, RewardableTaskData, RewardableTasksDatabase.CategorySettings>
{
    /// <summary>The unlocked tasks of the categories, in the order of the categories.</summary>
    public static List<RewardableTaskData> GetTasksByCategory(int[] categories, int[] excludedTasksIds = null)
    {
        var tasks = new List<RewardableTaskData>();
        foreach (var category in categories)
            foreach (var task in EnumerateEntries())
                if (task.Category == category && excludedTasksIds?.Contains(task.ID) != true && task.IsUnlocked)
                    tasks.AddOnce(task);
        return tasks;
    }

    public static RewardableTaskData GetRewardableTaskById(int taskId) => Get(taskId);

    public class CategorySettings : Settings;
}
