namespace Vantor.Game;

/// <summary>The building in which the screw puzzle is played. Goals that count the puzzle's rewards lead the player to it.</summary>
public class EntityScrewGame : EntityBase, ITaskUser
{
    public TaskData GetTaskGenerator() => PlayerBolts.Get(Player).RewardGenerator;

    public IList<QuestInfo> GetTasks() => [];
}
