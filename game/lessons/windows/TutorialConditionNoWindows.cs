namespace Vantor.Game;

/// <summary>Waits in the window queue until the player is not busy.</summary>
public class TutorialConditionNoWindows : TutorialCondition
{
    /// <summary>A lesson whose speaker goes on for so many seconds does not keep a giver silent.</summary>
    const float Patience = 12;

    [Description("it does not wait until a carried building is put down")]
    public bool IgnoreDrag = true;

    [Description("it does not wait until the interface can be used")]
    public bool IgnoreRestrictions = true;

    [Description("it does not wait for open windows to close")] public bool IgnoreWindows;

    [Description("it also waits until all rewards have reached their counters, and for some seconds until the speaker of a lesson has finished")]
    public bool ForGiver;

    [Description("seconds without a press that it waits for, so that nothing moves under the hand")]
    public float Rest;

    QueueConditions mergedCondition;
    double? freeSince;

    bool IsGiverDue => AttractedParticles.totalParticles + DropItemAnimation.Waiting == 0
        && (FrameTime.ExactNow > freeSince + Patience || !WindowBase.Opened.Exists(static window => window.DelaysQueuedWindows));

    protected override void Begin()
    {
        freeSince = null;
        mergedCondition = (IgnoreDrag ? 0 : QueueConditions.NoDragging) | (IgnoreWindows ? 0 : QueueConditions.Windows)
            | (IgnoreRestrictions ? 0 : QueueConditions.UIClickable);
        GameCamera.OnPreClick += Pressed;
        Enqueue();
    }

    protected override void End()
    {
        GameCamera.OnPreClick -= Pressed;
        if (Delay.Queue != null)
            Delay.Queue.RemoveFromQueue(this);
    }

    void Pressed(bool isClicksAllowed)
    {
        if (Rest > 0)
            freeSince = null;
    }

    void Enqueue()
    {
        if (IsPlaying)
            Delay.Queue.CallInQueue(this, Check, mergedCondition);
    }

    void Check()
    {
        if (Rest > 0 && (Pointer.Held || Pointer.Wheel != 0))
            freeSince = null;
        freeSince ??= FrameTime.ExactNow;
        if (FrameTime.ExactNow >= freeSince + Rest && (!ForGiver || IsGiverDue) && Delay.Queue.CheckQueueValid(mergedCondition))
            Complete();
        else
            Delay.Call(Enqueue);
    }
}
