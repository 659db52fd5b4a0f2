namespace Vantor.Game;

/// <summary>A part of an entity's view that follows the entity's job queue for as long as the view exists.</summary>
public abstract class JobQueueView : SceneComponent, IEntityView
{
    /// <summary>Null when the entity has no job queue.</summary>
    protected ComponentJobQueueData Queue { get; private set; }

    public virtual void Init(EntityBase entity, EntityData entityData)
    {
        Release();
        Queue = entity.GetData<ComponentJobQueueData>();
        if (Queue == null)
            return;
        Queue.OnProduceEnqueue += OnJobQueued;
        Queue.OnProduceBegin += OnJobBegin;
        Queue.OnProduceUpdate += OnJobUpdate;
        Queue.OnProduceFinish += OnJobFinish;
        Queue.OnDropUpdate += OnDropUpdate;
        Queue.OnDropClaimed += OnDropClaimed;
        ShowState();
    }

    /// <summary>Shows what the queue holds when the view is created or switched on again.</summary>
    protected virtual void ShowState() { }

    protected virtual void OnJobQueued(ComponentJobQueueData queue, EntityJob job) { }
    protected virtual void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) { }
    protected virtual void OnJobUpdate(ComponentJobQueueData queue, EntityJob job) { }
    protected virtual void OnJobFinish(ComponentJobQueueData queue, EntityJob job) { }
    protected virtual void OnDropUpdate(ComponentJobQueueData queue) { }
    protected virtual void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop) { }

    // Animators forget their states and parameters while they are switched off, and routines end.
    protected override void WhenEnabled()
    {
        if (Queue != null)
            ShowState();
    }

    protected override void WhenDestroyed() => Release();

    void Release()
    {
        if (ReferenceEquals(Queue, null))
            return;
        Queue.OnProduceEnqueue -= OnJobQueued;
        Queue.OnProduceBegin -= OnJobBegin;
        Queue.OnProduceUpdate -= OnJobUpdate;
        Queue.OnProduceFinish -= OnJobFinish;
        Queue.OnDropUpdate -= OnDropUpdate;
        Queue.OnDropClaimed -= OnDropClaimed;
        Queue = null;
    }
}
