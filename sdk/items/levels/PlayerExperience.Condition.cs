/*
 * Tracks progress towards a requirement that is itself a formula. Init stores the formula's
 * arguments and calls Begin, the subclass then reports through Progress, and Deinit calls End.
 * IsReady evaluates the formula anew at each read, so it follows the current arguments.
 */
namespace Vantor.SDK;

public partial class PlayerExperience
{
    /// <summary>Base of what a level-up may need besides experience. A subclass sets <see cref="Progress"/> between Begin and End.</summary>
    public abstract class Condition
    {
        public delegate void OnUpdateDelegate(Condition _condition);

        [Stored, Description("the progress that is needed")] Expression required = new("1");

        Expression.Arg[] arguments;
        double progress;
        bool isInitialized;

        public event OnUpdateDelegate OnUpdate;

        public double Required => required.Evaluate(GetArguments());
        public bool IsReady => progress >= Required;

        public double Progress
        {
            get => progress;
            protected set
            {
                progress = value;
                OnUpdate?.Invoke(this);
            }
        }

        public void Init(Expression.Arg[] _arguments)
        {
            // Ending a running condition first keeps Begin and End paired, so a repeated Init
            // cannot start the tracking twice.
            Deinit();
            isInitialized = true;
            // The arguments must be set before Begin, because it may set Progress, and listeners
            // may then read IsReady.
            arguments = _arguments;
            Begin();
        }

        /// <summary>
        /// Makes Required readable without starting to track progress.
        /// </summary>
        public void InitExpressions(Expression.Arg[] _arguments) => arguments = _arguments;

        public void Deinit()
        {
            if (!isInitialized)
                return;
            isInitialized = false;
            End();
        }

        public virtual Expression.Arg[] GetArguments() => arguments;

        public virtual string GetHint(params string[] values) => Language.Get(GetType().Name + "_info", values);

        /// <summary>The ways in which the player can make progress.</summary>
        public abstract Hint[] GetHelp();

        public override string ToString() => GetType().Name;

        protected abstract void Begin();
        protected abstract void End();

        public record Hint(Sprite Icon, string Description, Action ShowMeAction);
    }
}
