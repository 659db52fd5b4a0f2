namespace Vantor.Engine;

/// <summary>Produces no audio and advances with the frames. Sounds start, end and report as they would on a real device.</summary>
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
