namespace Vantor.Game;

/// <summary>
/// A giver waits here with a request, and a mark at the face in the quest list, until the player taps it. The giver speaks unasked only when the
/// player has no other quest to go on with, or has done nothing for a while and may not have seen the mark. It comes before the lock of the lessons,
/// so that a hint about one request comes before the next.
/// </summary>
public class TutorialConditionTurnToAsk : TutorialCondition
{
    /// <summary>In seconds.</summary>
    const float Patience = 18;

    static readonly List<TutorialConditionTurnToAsk> waiting = [];

    [Description("the giver speaks by himself, as soon as nobody else has to thank the player first")]
    public bool IsUrgent;

    static bool IsPlayerFree => QuestManager.Current.ActiveQuests.Count <= waiting.Count || PointerHub.RestingTime is > Patience and < double.PositiveInfinity;

    protected override void Begin()
    {
        if (Root is not QuestActions act || !TutorialActionOpeningComic.IsWanted)
        {
            Complete();
            return;
        }
        act.HasRequest = !IsUrgent;
        waiting.Add(this);
        EnableUpdate();
    }

    protected override void End() => waiting.Remove(this);

    protected override void StageUpdate()
    {
        if (IsUrgent ? !IsAnybodyThanking() : ((QuestActions)Root).IsGiverCalled || IsPlayerFree)
            Complete();
    }

    static bool IsAnybodyThanking()
    {
        var quests = QuestManager.Current.ActiveQuests;
        for (var i = 0; i < quests.Count; i++)
            if (quests[i].IsComplete)
                return true;
        return false;
    }
}
