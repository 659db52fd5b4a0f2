using System.Threading;

namespace Vantor.Engine;

/// <summary>
/// A recorded sound. Its samples are decoded when they are needed. After start-up, the remaining clips are decoded one by one in the background.
/// </summary>
[LoadedBy(typeof(Loader), ".ogg")]
public sealed class SoundClip : EngineObject
{
    /// <summary>In milliseconds. Decoding leaves much garbage, and each collection of that stops the game, so the clips are spread out.</summary>
    const int QuietStart = 3000, Rest = 150;

    static readonly SemaphoreSlim ahead = new(1);
    static readonly Task start = Task.Delay(QuietStart);

    readonly Lock gate = new();
    readonly Func<Stream>? open;
    Task<SoundSamples>? samples;

    /// <summary>A sound from an OGG file, which is opened whenever samples must be decoded.</summary>
    public SoundClip(string name, Func<Stream> open)
    {
        (ObjectName, this.open) = (name, open);
        if (SoundOutput.DecodesInBackground)
            _ = LoadAhead();
    }

    /// <summary>Creates a sound from interleaved samples.</summary>
    public SoundClip(string name, short[] data, int channels, int frequency)
    {
        ObjectName = name;
        samples = Task.FromResult(new SoundSamples(data, channels, frequency));
    }

    /// <summary>Seconds from start to end.</summary>
    public float Length => (float)Samples / Frequency;

    /// <summary>The number of samples of one channel.</summary>
    public int Samples => Data.Length;

    /// <summary>Samples per second.</summary>
    public int Frequency => Data.Frequency;

    internal SoundSamples Data => Load().GetAwaiter().GetResult();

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

    async Task LoadAhead()
    {
        await start.ConfigureAwait(false);
        await ahead.WaitAsync().ConfigureAwait(false);
        await Load().ConfigureAwait(false);
        await Task.Delay(Rest).ConfigureAwait(false);
        ahead.Release();
    }

    Task<SoundSamples> Load()
    {
        lock (gate)
            return samples ??= Task.Run(Decode);
    }

    SoundSamples Decode()
    {
        try
        {
            return new SoundSamples(open!);
        }
        catch (Exception e) when (e is ArgumentException or IOException or InvalidOperationException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The sound '{ObjectName}' cannot be read and stays silent: {e.Message}", this);
            return new SoundSamples([], 1, 48000);
        }
    }
}
