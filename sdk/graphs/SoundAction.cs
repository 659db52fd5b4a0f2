namespace Vantor.SDK;

/// <summary>The base of the actions that play a sound and may wait for its end.</summary>
public abstract class SoundAction : GraphAction<Transform>
{
    [Description("ends only when the sound has finished")]
    public bool Wait;

    SoundObject audioPlaying;

    /// <summary>Starts the sound. Returns null when nothing plays.</summary>
    protected abstract SoundObject Play();

    protected override void OnExecute()
    {
        audioPlaying = Play();
        if (!Wait)
            End(true);
    }

    protected override void OnUpdate()
    {
        if (audioPlaying == null || !audioPlaying.IsPlaying)
            End(true);
    }
}
