namespace Vantor.Game;

/// <summary>Feeds the money box with every merge on one board that reaches a level.</summary>
public class MergeMoneyBoxController : MoneyBoxFeeder
{
    [Stored, Description("the lowest level of a result that pays, counted from 1")] int mergeLevel;
    [Stored, Description("the entity type of the board")] EntityData.Reference boardData;

    protected override void WhenCreated() => MergeTools.OnMerge += OnMerge;

    protected override void WhenDestroyed() => MergeTools.OnMerge -= OnMerge;

    void OnMerge(IBoard board, IElement element)
    {
        if (board.ParentContext.EntityData == boardData.Entry && element.Recipe is ListRecipe chain && chain.ElementLevel(element.Data) >= mergeLevel)
            AddCurrency();
    }
}
