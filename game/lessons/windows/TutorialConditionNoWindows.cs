namespace Vantor.Game;

/// <summary>Waits in the window queue until the player is not busy. Every lesson and every talk that begins by itself waits here first.</summary>
public class TutorialConditionNoWindows : TutorialCondition
{
    [Description("it does not wait until a carried building is put down")]
    public bool IgnoreDrag = true;

    [Description("it does not wait until the interface can be used")]
    public bool IgnoreRestrictions = true;

    [Description("it does not wait for open windows to close")] public bool IgnoreWindows;

    [Description("it also waits until all rewards have reached their counters, and for some seconds until the speaker of a lesson has finished")]
    public bool ForGiver;

    [Description("it also waits until the player neither moves nor looks at something, because what follows comes unasked")]
    public bool IsUnasked;

    [Description("who comes first when several wait for the same moment")]
    public Delay.Priority Priority;

    QueueConditions mergedCondition;
    double? freeSince;

    // The names in the drawer take a while to read.
    static bool IsPlayerBusy => PlayerHand.IsMoving || PlayerHand.IsLooking || (ButtonDrawer.Opened != null && !PlayerHand.IsIdle);

    bool IsGiverDue => AttractedParticles.totalParticles + DropItemAnimation.Waiting == 0
        && (FrameTime.ExactNow > freeSince + PlayerHand.Patience || !PlayerHand.IsListening);

    protected override void Begin()
    {
        freeSince = null;
        mergedCondition = (IgnoreDrag ? 0 : QueueConditions.NoDragging) | (IgnoreWindows ? 0 : QueueConditions.Windows)
            | (IgnoreRestrictions ? 0 : QueueConditions.UIClickable);
        Enqueue();
    }

    protected override void End()
    {
        if (Delay.Queue != null)
            Delay.Queue.RemoveFromQueue(this);
    }

    void Enqueue()
    {
        if (IsPlaying)
            Delay.Queue.CallInQueue(this, Check, mergedCondition, Priority);
    }

    void Check()
    {
        freeSince ??= FrameTime.ExactNow;
        if ((IsUnasked && IsPlayerBusy) || (ForGiver && !IsGiverDue) || !Delay.Queue.CheckQueueValid(mergedCondition))
        {
            Delay.Call(Enqueue);
            return;
        }
        if (IsUnasked)
            PressGuard.MarkInterruption();
        Complete();
    }
}
