namespace Vantor.SDK;

/// <summary>Plays a sound for the events of a puppet's clips. The event's name is the name of the sound.</summary>
public class SkeletonAudioHandle : SceneComponent
{
    [Description("the puppet on the same object if left out")] public Puppet skeletonAnimation;
    [Description("decides which events are heard")] public PlaybackHandle playbackHandle = new DatabasePlaybackHandle();

    bool isInitialized;

    protected override void WhenStarted()
    {
        if (skeletonAnimation == null)
            skeletonAnimation = SceneObject.Get<Puppet>();
        isInitialized = true;
        WhenEnabled();
    }

    protected override void WhenEnabled()
    {
        if (isInitialized)
            skeletonAnimation.Event += HandleAnimationStateEvent;
    }

    protected override void WhenDisabled()
    {
        if (isInitialized)
            skeletonAnimation.Event -= HandleAnimationStateEvent;
    }

    void HandleAnimationStateEvent(PuppetEntry entry, string name, string audioPath, float volume) => playbackHandle.Play(new(name, audioPath, volume));

    public readonly record struct ClipEvent(string Name, string AudioPath, float Volume);

    public abstract class PlaybackHandle
    {
        public abstract void Play(ClipEvent clipEvent);
    }

    /// <summary>Plays only events that have an audio path, at their own volume.</summary>
    public class DatabasePlaybackHandle : PlaybackHandle
    {
        public override void Play(ClipEvent clipEvent)
        {
            if (!string.IsNullOrEmpty(clipEvent.AudioPath))
                Sound.Play(clipEvent.Name, clipEvent.Volume);
        }
    }

    /// <summary>Plays every event at full volume.</summary>
    public class ClipPlayableHandle : PlaybackHandle
    {
        [Description("not used for playing")] public SoundClip[] clips = [];
        [Description("not used for playing")] public int MaxInstanceCount;

        public override void Play(ClipEvent clipEvent) => Sound.Play(clipEvent.Name);
    }
}
