namespace Vantor.Engine;

/// <summary>
/// The decoded samples of a sound. A short sound is decoded once, in the background, and can be heard while the rest still comes. Of a long
/// one only the first piece is kept, and each voice decodes the rest with a <see cref="SoundStream"/>.
/// </summary>
sealed class SoundSamples
{
    const int LongSeconds = 1;

    public readonly int Channels, Frequency;
    /// <summary>In samples of one channel.</summary>
    public readonly int Length;
    readonly Func<Stream>? open;
    volatile int ready;

    public SoundSamples(short[] data, int channels, int frequency)
    {
        (Channels, Frequency, Length, ready) = (channels, frequency, data.Length / channels, data.Length / channels);
        Data = [.. data, .. data.AsSpan(0, Math.Min(channels, data.Length))];
    }

    /// <summary>Opens an OGG file and decodes its beginning.</summary>
    public SoundSamples(Func<Stream> open)
    {
        var decoder = new SoundDecoder(open());
        (this.open, Channels, Frequency, Length) = (open, decoder.Channels, decoder.Frequency, decoder.Length);
        Data = new short[((IsLong ? SoundDecoder.Piece : Length) + 1) * Channels];
        DecodePiece(decoder);
        if (IsLong || !SoundOutput.DecodesInBackground)
            decoder.Dispose();
        else
            Task.Run(() => DecodeRest(decoder));
    }

    public bool IsLong => open != null && Length > LongSeconds * Frequency;

    /// <summary>The channels in turn; one sample more than are ready, so that what lies between two samples can be read.</summary>
    public short[] Data { get; }

    /// <summary>How many samples of <see cref="Data"/> can be heard already.</summary>
    public int Ready => ready;

    public SoundDecoder OpenDecoder() => new(open!());

    async Task DecodeRest(SoundDecoder decoder)
    {
        using (decoder)
            while (ready < Length)
            {
                DecodePiece(decoder);
                await Task.Delay(SoundDecoder.Rest).ConfigureAwait(false);
            }
    }

    void DecodePiece(SoundDecoder decoder)
    {
        decoder.ReadPiece(Data.AsSpan(ready * Channels));
        ready = decoder.Position;
    }
}
