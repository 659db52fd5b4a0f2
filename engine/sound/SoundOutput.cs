namespace Vantor.Engine;

/// <summary>Holds the playing sounds and the output device.</summary>
public static class SoundOutput
{
    static readonly List<SoundSource> playing = [];
    static ISoundDevice device = new SilentDevice();

    static SoundOutput()
    {
        GameLoop.Add(FramePhase.Window, 0, () => device.Advance(Mixer, FrameTime.RealDelta));
        GameLoop.Add(FramePhase.Sound, 0, Update);
    }

    /// <summary>The stream of all sounds.</summary>
    public static SoundMixer Mixer { get; } = new(48000);

    /// <summary>The sources that are playing or scheduled, even without a sound device.</summary>
    public static IReadOnlyList<SoundSource> Playing => playing;

    /// <summary>Switches to another device. The initial device is a silent one.</summary>
    public static void Use(ISoundDevice other)
    {
        device.Dispose();
        device = other;
        device.Open(Mixer);
    }

    internal static void Add(SoundSource source)
    {
        if (!playing.Contains(source))
            playing.Add(source);
    }

    static void Update()
    {
        SoundObject.UpdateAll();
        for (int i = playing.Count - 1; i >= 0; i--)
            if (!playing[i].Update())
                playing.RemoveAt(i);
    }
}
