namespace Vantor.Game;

/// <summary>
/// Gives the player time for what one giver has asked before the next one asks. Thanks end that time. It comes before the lock of the lessons, so
/// that a hint about the first request comes before the second.
/// </summary>
public class TutorialConditionTurnToAsk : TutorialCondition
{
    /// <summary>In seconds from one request to the next. A player who touches nothing may not know what to do.</summary>
    const float Pause = 45, PauseOfIdle = 15;

    static double lastRequest = double.MinValue;

    /// <summary>Call this when a giver speaks.</summary>
    public static void Restart(bool isRequest) => lastRequest = isRequest ? FrameTime.ExactNow : double.MinValue;

    protected override void Begin()
    {
        EnableUpdate();
        StageUpdate();
    }

    protected override void StageUpdate()
    {
        if (TutorialActionOpeningComic.IsWanted && FrameTime.ExactNow - lastRequest < (PointerHub.RestingTime < PauseOfIdle ? Pause : PauseOfIdle))
            return;
        Restart(true);
        Complete();
    }
}
