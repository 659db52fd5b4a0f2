namespace Vantor.Game;

/// <summary>The base of states that lead to another one when the player has done something.</summary>
public abstract class NextState : MorphOnMerge
{
    [Stored] MergeElementState _next;

    public MergeElementState Next => _next;

    public void GoToNext() => GoToState(_next);
}
