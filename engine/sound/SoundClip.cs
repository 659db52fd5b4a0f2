namespace Vantor.Engine;

/// <summary>A recorded sound. Its samples are decoded in the background, and again when they are needed after they were freed.</summary>
[LoadedBy(typeof(Loader), ".ogg")]
public sealed class SoundClip : EngineObject
{
    readonly byte[] file;
    Task<SoundSamples>? samples;

    /// <summary>A sound from an OGG file.</summary>
    public SoundClip(string name, byte[] file)
    {
        (ObjectName, this.file) = (name, file);
        Load();
    }

    /// <summary>A sound from samples, those of all channels in turn.</summary>
    public SoundClip(string name, short[] data, int channels, int frequency)
    {
        (ObjectName, file) = (name, []);
        samples = Task.FromResult(new SoundSamples(data, channels, frequency));
    }

    /// <summary>Seconds from start to end.</summary>
    public float Length => (float)Samples / Frequency;

    /// <summary>The number of samples of one channel.</summary>
    public int Samples => Data.Length;

    /// <summary>Samples a second.</summary>
    public int Frequency => Data.Frequency;

    internal SoundSamples Data => Load().GetAwaiter().GetResult();

    /// <summary>Frees the samples once nothing plays them any more.</summary>
    public void Unload()
    {
        if (file.Length > 0) samples = null;
    }

    /// <summary>Nothing plays it now: of a long piece only the beginning stays.</summary>
    internal void Rest()
    {
        if (file.Length == 0 || samples is not { IsCompletedSuccessfully: true, Result.IsLong: true }) return;
        samples = null;
        Load();
    }

    internal override void TearDown() => Unload();

    sealed class Loader : IAssetLoader
    {
        public EngineObject Load(AssetFile file) => new SoundClip(file.Name, file.ReadBytes());
    }

    Task<SoundSamples> Load() => samples ??= Task.Run(() =>
    {
        try
        {
            return new SoundSamples(file);
        }
        catch (Exception e) when (e is ArgumentException or System.IO.IOException or InvalidOperationException)
        {
            EngineLog.Error($"The sound '{ObjectName}' cannot be read and stays silent: {e.Message}", this);
            return new SoundSamples([], 1, 48000);
        }
    });
}
