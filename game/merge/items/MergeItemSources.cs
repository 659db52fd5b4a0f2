namespace Vantor.Game;

/// <summary>Opens the merge board when the goal of an event lacks one of its pieces.</summary>
static class MergeItemSources
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init() => QuestLogicEvent.OnShowMergeItem += OpenBoardOf;

    static bool OpenBoardOf(ItemData item)
    {
        var owner = MergeContext.FindOwner(item);
        UIMerge.Visit(owner);
        return owner != null;
    }
}
