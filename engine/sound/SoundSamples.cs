namespace Vantor.Engine;

/// <summary>
/// The samples of a sound. A short sound is decoded once, in the background, and can be heard while the rest still comes. A long one is decoded by
/// each voice with a <see cref="SoundStream"/>, and only its start is kept.
/// </summary>
sealed class SoundSamples
{
    const int LongSeconds = 1;

    public readonly int Channels = 1, Frequency = 48000;
    /// <summary>In samples of one channel.</summary>
    public readonly int Length;
    /// <summary>The first piece of a long sound that has been played before. With it the next voice is heard at once.</summary>
    public volatile short[]? Start;
    readonly string name = "";
    readonly Func<Stream>? open;
    volatile int ready;

    public SoundSamples(short[] data, int channels, int frequency)
    {
        (Channels, Frequency, Length, ready) = (channels, frequency, data.Length / channels, data.Length / channels);
        Data = [.. data, .. data.AsSpan(0, Math.Min(channels, data.Length))];
    }

    /// <summary>Begins to decode an OGG file. One that cannot be read has no length.</summary>
    public SoundSamples(string name, Func<Stream> open)
    {
        (this.name, this.open) = (name, open);
        try
        {
            using var file = open();
            (Channels, Frequency, Length) = SoundDecoder.ReadFormat(file);
        }
        catch (Exception e)
        {
            Report(e);
        }
        Data = new short[IsLong ? 0 : (Length + 1) * Channels];
        if (Length > 0 && !IsLong)
            Task.Run(Decode);
    }

    public bool IsLong => open != null && Length > LongSeconds * Frequency;

    /// <summary>The channels in turn; one sample more than are ready, so that what lies between two samples can be read.</summary>
    public short[] Data { get; }

    /// <summary>How many samples of <see cref="Data"/> can be heard already.</summary>
    public int Ready => ready;

    public SoundDecoder OpenDecoder() => new(open!(), Length);

    public void Report(Exception e) => EngineLog.Error($"The sound '{name}' cannot be read and stays silent: {e.Message}");

    async Task Decode()
    {
        try
        {
            using var decoder = OpenDecoder();
            while (ready < Length)
            {
                decoder.ReadPiece(Data.AsSpan(ready * Channels));
                ready = decoder.Position;
                await Task.Delay(SoundDecoder.Rest).ConfigureAwait(false);
            }
        }
        catch (Exception e)
        {
            Report(e);
            ready = Length;
        }
    }
}
