namespace Vantor.Game;

/// <summary>Puts a new piece into the first free cell, if there is one.</summary>
public class TutorialActionMergeBoardAddItem : TutorialCondition
{
    [Description("left out, the player's first board")] public EntityData.Reference boardData;
    public ElementData.Reference element;

    protected override void Begin()
    {
        if (MergeContext.Find(boardData) is var context && context != null)
            context.Board.Add(element.Entry.GetElementCopy());
        Complete();
    }
}
