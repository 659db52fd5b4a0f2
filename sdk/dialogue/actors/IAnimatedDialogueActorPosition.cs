namespace Vantor.SDK;

/// <summary>A position that the actor moves to over time.</summary>
public interface IAnimatedDialogueActorPosition : IDialogueActorPosition
{
    event Action OnComplete;

    /// <summary>Raised with the final position when the move is skipped.</summary>
    event Action<IDialogueActorPosition> OnSkip;

    bool CanSkip { get; }

    /// <summary>Returns the move as a coroutine that reports a position in every frame.</summary>
    IEnumerator GetAnimation(IDialogueActorPosition startingPosition, Action<IDialogueActorPosition> onPositionUpdate);

    void Skip();
}
