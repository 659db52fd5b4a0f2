namespace Vantor.SDK;

public partial class Delay
{
    /// <summary>What an action in the queue waits for. It listens only while something in the queue uses it.</summary>
    [AutoEnumElement("QueueConditions", true)]
    public abstract class Condition
    {
        /// <summary>Stand for actions queued without conditions; the game fills them in when it starts.</summary>
        public static readonly List<Condition> Defaults = [];

        public abstract bool IsValid { get; }

        /// <summary>Begins to listen to what it depends on, and calls <see cref="CallConditionModified"/> when that changes.</summary>
        public abstract void Subscribe();

        public abstract void Unsubscribe();

        /// <summary>Lets the scheduler look through its queue again.</summary>
        protected void CallConditionModified()
        {
            if (Queue != null)
                Queue.CheckQueue();
        }
    }
}
