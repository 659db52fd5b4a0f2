namespace Vantor.Engine;

/// <summary>The audio output: one stereo stream, mixed by the engine.</summary>
public interface ISoundDevice : IDisposable
{
    /// <summary>Starts the stream: from now on the device takes its samples from <see cref="SoundMixer.Read"/>, on any thread.</summary>
    void Open(SoundMixer mixer);

    /// <summary>Called once a frame with the real seconds since the last one. A device with a clock of its own ignores it.</summary>
    void Advance(SoundMixer mixer, double seconds);
}
