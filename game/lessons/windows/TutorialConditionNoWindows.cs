using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Waits in the window queue until the player is not busy.</summary>
public class TutorialConditionNoWindows : TutorialCondition
{
    [Description("it does not wait until a carried building is put down")]
    public bool IgnoreDrag = true;

    [Description("it does not wait until the interface can be used")]
    public bool IgnoreRestrictions = true;

    [Description("it does not wait for open windows to close")] public bool IgnoreWindows;

    [Description("it also waits until all rewards have reached their counters")] public bool AwaitRewards;

    QueueConditions mergedCondition;

    protected override void Begin()
    {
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
            Delay.Queue.CallInQueue(this, Check, mergedCondition);
    }

    void Check()
    {
        if ((!AwaitRewards || AttractedParticles.totalParticles == 0) && Delay.Queue.CheckQueueValid(mergedCondition))
            Complete();
        else
            Delay.Call(Enqueue);
    }
}
