namespace Vantor.Game;

/// <summary>
/// Gives the player time for what one giver has asked before the next one asks. Thanks end that time. It comes before the lock of the lessons, so
/// that a hint about the first request comes before the second.
/// </summary>
public class TutorialConditionTurnToAsk : TutorialCondition
{
    /// <summary>In seconds from one request to the next, with the time to read it. A player who touches nothing may not know what to do.</summary>
    const float Pause = 45, PauseOfIdle = 18;

    static double lastRequest = double.MinValue;

    /// <summary>Who got the turn last. While it plays, it may still wait until no lesson runs and the player is free.</summary>
    static TutorialBase next;

    static bool IsTooSoon => FrameTime.ExactNow - lastRequest < (PointerHub.RestingTime < PauseOfIdle ? Pause : PauseOfIdle);

    bool IsOthersTurn => next != null && !ReferenceEquals(next, Root) && next.IsPlaying();

    /// <summary>Call this when a giver speaks.</summary>
    public static void Restart(bool isRequest) => lastRequest = isRequest ? FrameTime.ExactNow : double.MinValue;

    protected override void Begin()
    {
        EnableUpdate();
        StageUpdate();
    }

    protected override void StageUpdate()
    {
        if (TutorialActionOpeningComic.IsWanted && (IsOthersTurn || IsTooSoon))
            return;
        next = (TutorialBase)Root;
        Complete();
    }
}
