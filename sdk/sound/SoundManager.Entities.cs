namespace Vantor.SDK;

// The sounds of entities and their jobs.
public partial class SoundManager
{
    [Stored, Description("the files that say which entity type makes which sound")]
    EntitySounds[] entitySounds = [];

    /// <summary>Plays every sound that the list has for an entity type.</summary>
    public static void PlayEntitySounds(EntitySound[] soundLib, int entityId, Transform place)
    {
        foreach (var entry in soundLib)
            if (entry.id == entityId)
                Sound.Play(entry.soundID, place);
    }

    void ListenToEntities()
    {
        EntityWindowBase.OnOpenTarget += OnEntitySelected;
        PlayerEntities.OnLoaded += ListenToJobs;
    }

    /// <summary>Jobs that ended while the player was away finish before this call, so they play no sound.</summary>
    void ListenToJobs(PlayerEntities store)
    {
        PlayerEntities.OnLoaded -= ListenToJobs;
        ComponentJobQueueData.OnGlobalProduceEnqueue += OnJobQueued;
        ComponentJobQueueData.OnGlobalProduceBegin += OnJobBegin;
        ComponentJobQueueData.OnGlobalProduceFinish += OnJobFinish;
        ComponentJobQueueData.OnGlobalDropClaimed += OnDropClaimed;
    }

    void StopListeningToEntities()
    {
        EntityWindowBase.OnOpenTarget -= OnEntitySelected;
        PlayerEntities.OnLoaded -= ListenToJobs;
        ComponentJobQueueData.OnGlobalProduceEnqueue -= OnJobQueued;
        ComponentJobQueueData.OnGlobalProduceBegin -= OnJobBegin;
        ComponentJobQueueData.OnGlobalProduceFinish -= OnJobFinish;
        ComponentJobQueueData.OnGlobalDropClaimed -= OnDropClaimed;
    }

    void OnEntitySelected(EntityBase entity) => Play(entity, static file => file.soundsOnSelect);

    void OnJobQueued(ComponentJobQueueData queue, EntityJob job) => Play(queue.Entity, static file => file.soundsOnStart);

    void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue)
    {
        if (!inQueue)
            OnJobQueued(queue, job);
    }

    void OnJobFinish(ComponentJobQueueData queue, EntityJob job)
    {
        Play(queue.Entity, static file => file.soundsOnEnd);
        if (queue.drop != null && queue.drop.Count == queue.queueSlots)
            Play(queue.Entity, static file => file.soundsOnMaxDrop);
    }

    void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop) => Play(queue.Entity, static file => file.soundsOnCollect);

    void Play(EntityBase entity, Func<EntitySounds, EntitySound[]> listOf)
    {
        if (entity == null || entity.ViewObject == null)
            return;
        foreach (var file in entitySounds)
            PlayEntitySounds(listOf(file), entity.EntityData.ID, entity.ViewObjectTransform);
    }

    public class EntitySound
    {
        [Id(typeof(EntityDatabase)), Description("the entity type")]
        public int id;

        [Sound] public string soundID = "";
    }
}
