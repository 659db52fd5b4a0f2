namespace Vantor.Game;

/// <summary>A stage that waits for something in a merge window.</summary>
public abstract class MergeWindowCondition : TutorialCondition
{
    [Description("the class of the window")] public TypeSerialized WindowType = new(typeof(UIMerge));

    /// <summary>Null until the stage has found its window.</summary>
    protected UIMerge Window { get; private set; }

    protected Board Board { get; private set; }

    /// <summary>Whether the window must have shown a board before the stage begins.</summary>
    protected virtual bool NeedsBoard => true;

    protected abstract void Listen();

    /// <summary>Runs only after <see cref="Listen"/>.</summary>
    protected abstract void StopListening();

    protected sealed override void Begin()
    {
        if (WindowBase.GetElement(WindowType) is not UIMerge window || (NeedsBoard && window.Context == null))
        {
            GiveUp("Cant find UIMerge");
            return;
        }
        (Window, Board) = (window, window.Context == null ? null : window.Context.Board);
        Listen();
    }

    protected sealed override void End()
    {
        if (!ReferenceEquals(Window, null))
            StopListening();
        (Window, Board) = (null, null);
    }
}
