namespace Vantor.Game;

/// <summary>An owner of orders whose `questGiver` is an index into its targets.</summary>
public interface IHaveDeliveryTarget
{
    event Action<object> OnGenerateTasks;

    DeliveryTarget[] GetDeliveryTargets();
    IList<QuestInfo> GetTasks();
}
