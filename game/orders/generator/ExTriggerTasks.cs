namespace Vantor.Game;

public static class ExTriggerTasks
{
    extension(TriggerData trigger)
    {
        /// <summary>A new list with the generators whose rewards the trigger gives.</summary>
        public List<TaskData> GetTasks => trigger.Controller is TCCallGenerator caller ? [.. caller.Generators] : [];
    }
}
