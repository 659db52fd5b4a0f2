namespace Vantor.Engine;

/// <summary>Plays to nobody, in the time of the frames: sounds start, end and report as they would with a loudspeaker.</summary>
public sealed class SilentDevice : ISoundDevice
{
    double left;

    public void Open(SoundMixer mixer) { }

    public void Advance(SoundMixer mixer, double seconds)
    {
        left += seconds * mixer.Frequency;
        long samples = (long)left;
        left -= samples;
        mixer.Skip(samples);
    }

    public void Dispose() { }
}
