namespace Vantor.Game;

/// <summary>An entity that must know when a lesson makes it walk.</summary>
public interface TutorialActionMoveReactor
{
    /// <summary>Called before the walk starts.</summary>
    void TutorialMoveBegin();

    /// <summary>Called when the walk has ended.</summary>
    void TutorialMoveEnd();
}
