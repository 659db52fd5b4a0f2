namespace Vantor.Game;

/// <summary>
/// A giver with a request, and a mark at the face in the quest list, waits here for the moment to speak unasked: when the player has no other quest
/// to go on with, or has done nothing on the map for a while and may not have seen the mark. It comes before the lock of the lessons, so that a hint
/// about one request comes before the next.
/// </summary>
public class TutorialConditionTurnToAsk : TutorialCondition
{
    static readonly List<TutorialConditionTurnToAsk> waiting = [];

    /// <summary>Who has got the turn last. While this act plays, nobody else speaks unasked.</summary>
    static TutorialBase speaking;

    /// <summary>
    /// When a window was last open, or a giver last began to wait. <see cref="PlayerHand.IsIdle"/> cannot tell this, because it ignores the
    /// touches that close a talk.
    /// </summary>
    static double lastChange = double.MinValue;

    [Description("the giver speaks by himself, as soon as nobody else has to thank the player first")]
    public bool IsUrgent;

    static bool IsPlayerFree => (speaking == null || !speaking.IsPlaying()) && (QuestManager.Current.ActiveQuests.Count <= waiting.Count
        || (PlayerHand.IsIdle && FrameTime.ExactRealNow - lastChange > PlayerHand.Patience));

    protected override void Begin()
    {
        if (Root is not QuestActions act || !TutorialActionOpeningComic.IsWanted)
        {
            Complete();
            return;
        }
        act.HasRequest = !IsUrgent;
        lastChange = FrameTime.ExactRealNow;
        waiting.Add(this);
        EnableUpdate();
    }

    protected override void End() => waiting.Remove(this);

    protected override void StageUpdate()
    {
        if (GUIManager.Instance.AnyWindowsOpened(true))
            lastChange = FrameTime.ExactRealNow;
        if (IsUrgent ? QuestManager.Current.IsAnybodyThanking : !IsPlayerFree)
            return;
        speaking = (TutorialBase)Root;
        Complete();
    }
}
