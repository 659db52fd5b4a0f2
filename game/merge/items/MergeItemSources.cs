namespace Vantor.Game;

/// <summary>Makes "Show me" lead to the merge board for the items that are its pieces.</summary>
static class MergeItemSources
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        ExItems.FindMergeBoard = MergeContext.FindOwner;
        QuestLogicEvent.OnShowMergeItem += OpenBoardOf;
    }

    static bool OpenBoardOf(ItemData item)
    {
        var owner = MergeContext.FindOwner(item);
        UIMerge.Visit(owner);
        return owner != null;
    }
}
