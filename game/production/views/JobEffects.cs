namespace Vantor.Game;

/// <summary>Plays effects at this object when a job is queued, a job ends or a product is collected.</summary>
public class JobEffects : JobQueueView
{
    [Stored, Description("names in content/effects; empty for none")]
    string onQueued = "", onFinished = "", onCollected = "";

    protected override void OnJobQueued(ComponentJobQueueData queue, EntityJob job) => Play(onQueued);
    protected override void OnJobFinish(ComponentJobQueueData queue, EntityJob job) => Play(onFinished);
    protected override void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop) => Play(onCollected);

    void Play(string effect)
    {
        if (IsActiveAndEnabled)
            Effects.Play(Transform.Position, effect);
    }
}
