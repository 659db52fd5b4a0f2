namespace Vantor.Game;

/// <summary>An owner of orders that reports what happens to them. The first argument of each event is the sender.</summary>
public interface ITaskUserEx
{
    event Action<object> OnGenerateTasks;
    event Action<object, QuestInfo> OnRequestComplete, OnTakeReward, OnDropRequest;

    TaskData GetTaskGenerator();

    /// <summary>Entries may be null.</summary>
    IList<QuestInfo> GetTasks();
}
