namespace Vantor.Game;

/// <summary>
/// Also delays a queued window until the giver of a paid quest has thanked the player. That may take long while the player is busy, so it does not wait
/// for ever.
/// </summary>
class QueueConditionThanked : QueueConditionUndisturbed
{
    const float Patience = 12;

    readonly double latest = FrameTime.ExactNow + Patience;

    public override bool IsValid => base.IsValid && (FrameTime.ExactNow > latest || QuestManager.Current is not { IsAnybodyThanking: true });
}
