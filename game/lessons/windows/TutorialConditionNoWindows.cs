namespace Vantor.Game;

/// <summary>Waits in the window queue until the player is not busy. Every lesson and every talk that begins by itself waits here first.</summary>
public class TutorialConditionNoWindows : TutorialCondition
{
    /// <summary>After so many seconds a lesson's speaker no longer keeps a giver silent, and a drawer that is left open no longer holds anything up.</summary>
    const float Patience = 12;

    /// <summary>Who has dragged the map looks at what is there, and wants no lesson to move the view away again.</summary>
    const float LookAround = 5;

    [Description("it does not wait until a carried building is put down")]
    public bool IgnoreDrag = true;

    [Description("it does not wait until the interface can be used")]
    public bool IgnoreRestrictions = true;

    [Description("it does not wait for open windows to close")] public bool IgnoreWindows;

    [Description("it also waits until all rewards have reached their counters, and for some seconds until the speaker of a lesson has finished")]
    public bool ForGiver;

    [Description("seconds without a touch or a movement of the mouse that it waits for, so that nothing moves under the hand. Touches that answer a talk do not count")]
    public float Rest;

    [Description("who comes first when several wait for the same moment")]
    public Delay.Priority Priority;

    QueueConditions mergedCondition;
    double? freeSince;

    /// <summary>What the player asked to see stays in view, with its arrow, until the next tap. The names in the drawer take a while to read.</summary>
    static bool IsLooking => ExShow.Shown != null || GameCamera.TimeSinceDrag < LookAround || (ButtonDrawer.Opened != null && PointerHub.RestingTime < Patience);

    bool IsGiverDue => AttractedParticles.totalParticles + DropItemAnimation.Waiting == 0
        && (FrameTime.ExactNow > freeSince + Patience || !WindowBase.Opened.Exists(static window => window.DelaysQueuedWindows));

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
        if (PointerHub.RestingTime < Rest || (Rest > 0 && IsLooking) || (ForGiver && !IsGiverDue) || !Delay.Queue.CheckQueueValid(mergedCondition))
        {
            Delay.Call(Enqueue);
            return;
        }
        if (Rest > 0)
            PressGuard.MarkInterruption();
        Complete();
    }
}
