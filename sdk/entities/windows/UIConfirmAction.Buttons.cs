namespace Vantor.SDK;

// The extra buttons that designers may add.
public partial class UIConfirmAction
{
    public abstract class CustomButton
    {
        public Icons Icon { get; protected set; }

        /// <summary>Whether it is offered for the selected object.</summary>
        public bool Active { get; protected set; }

        public Action Action { get; protected set; }

        /// <summary>Runs whenever the question is shown.</summary>
        public abstract void Init();

        public virtual void Deinit() { }

        public virtual void Close() => Instance.Close();
    }

    public class FlipButton : CustomButton
    {
        public override void Init()
        {
            Icon = Icons.flip;
            Active = Map.CurrentSelected.IsFlipable;
            Action = Flip;
        }

        static void Flip()
        {
            if (Map.CurrentSelected is { } selected)
                selected.IsFlipped = !selected.IsFlipped;
        }
    }
}
