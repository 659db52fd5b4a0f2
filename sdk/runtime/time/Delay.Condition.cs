namespace Vantor.SDK;

public partial class Delay
{
    /// <summary>What an action in the queue waits for. It listens only while something in the queue uses it.</summary>
    [AutoEnumElement("QueueConditions", true)]
    public abstract class Condition
    {
        /// <summary>The conditions for actions that are queued without any. The game sets them at startup.</summary>
        public static readonly List<Condition> Defaults = [];

        public abstract bool IsValid { get; }

        /// <summary>Begins to listen to what it depends on, and calls <see cref="CallConditionModified"/> when that changes.</summary>
        public abstract void Subscribe();

        public abstract void Unsubscribe();

        /// <summary>Makes the scheduler check its queue again.</summary>
        protected void CallConditionModified()
        {
            if (Queue != null)
                Queue.CheckQueue();
        }
    }
}
