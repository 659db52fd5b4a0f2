/*
 * Tests whether the board is full at the start and again after each added or removed piece, until
 * the answer is the wanted one.
 */
namespace Vantor.Game;

/// <summary>Waits until a board is full, or until it is not.</summary>
public class TutorialConditionFullBoard : TutorialCondition
{
    [Description("left out, the player's first board")] public EntityData boardData;
    [Description("waits for a free cell instead")] public bool invert;

    Board board;

    protected override void Begin()
    {
        var context = MergeContext.Find(boardData);
        if (context == null)
        {
            GiveUp("the player has no such merge board");
            return;
        }
        board = context.Board;
        board.OnElementAdded += Check;
        board.OnElementRemoved += Check;
        // The board may already be in the wanted state, and no event would tell. Check ignores its
        // argument, so null will do.
        Check(null);
    }

    protected override void End()
    {
        board?.OnElementAdded -= Check;
        board?.OnElementRemoved -= Check;
    }

    void Check(IElement changed)
    {
        if (board.IsFull != invert)
            Complete();
    }
}
