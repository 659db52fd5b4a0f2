namespace Vantor.Engine;

/// <summary>A recorded sound. Its samples are decoded in the background when it is first played.</summary>
[LoadedBy(typeof(Loader), ".ogg")]
public sealed class SoundClip : EngineObject
{
    readonly Func<Stream>? open;
    SoundSamples? samples;

    /// <summary>A sound from an OGG file, which is opened whenever samples must be decoded.</summary>
    public SoundClip(string name, Func<Stream> open) => (ObjectName, this.open) = (name, open);

    /// <summary>Creates a sound from interleaved samples.</summary>
    public SoundClip(string name, short[] data, int channels, int frequency) =>
        (ObjectName, samples) = (name, new SoundSamples(data, channels, frequency));

    /// <summary>Seconds from start to end.</summary>
    public float Length => (float)Samples / Frequency;

    /// <summary>The number of samples of one channel.</summary>
    public int Samples => Data.Length;

    /// <summary>Samples per second.</summary>
    public int Frequency => Data.Frequency;

    internal SoundSamples Data => samples ??= new SoundSamples(ObjectName, open!);

    /// <summary>Frees the samples once nothing plays them any more.</summary>
    public void Unload()
    {
        if (open != null)
            samples = null;
    }

    internal override void TearDown() => Unload();

    sealed class Loader : IAssetLoader
    {
        public EngineObject Load(AssetFile file) => new SoundClip(file.Name, file.Open);
    }
}
