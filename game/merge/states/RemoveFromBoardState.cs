namespace Vantor.Game;

/// <summary>The piece leaves the board.</summary>
public class RemoveFromBoardState : MorphOnMerge
{
    /// <summary>Raised while the piece is still in its cell.</summary>
    public static event Action<IElement> OnRemove;

    public override void Enable()
    {
        var element = ParrentElement;
        OnRemove?.Invoke(element);
        element.Board.Remove(element);
    }
}
