namespace Vantor.Game;

public static class ExTriggerTasks
{
    extension(TriggerData trigger)
    {
        /// <summary>A new list with the generators whose rewards the trigger gives.</summary>
        public List<TaskData> GetTasks => trigger.Controller is TCCallGenerator caller ? [.. caller.Generators] : [];

        /// <summary>A new list with the generator of the lootbox that the trigger opens, if it has one.</summary>
        public List<TaskData> GetLootboxTasks =>
            trigger.Controller is TCOpenLootbox opener && LootboxData.GetRewardGenerator(opener.Lootbox) is var generator && generator != null
                ? [generator]
                : [];
    }
}
