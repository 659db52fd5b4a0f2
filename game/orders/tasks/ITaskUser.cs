namespace Vantor.Game;

/// <summary>An owner of orders, such as a delivery building or a guest.</summary>
public interface ITaskUser
{
    TaskData GetTaskGenerator();

    /// <summary>Entries may be null.</summary>
    IList<QuestInfo> GetTasks();
}
