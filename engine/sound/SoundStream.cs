using System.Threading;

namespace Vantor.Engine;

/// <summary>Decodes a long sound in the background, a few seconds ahead of one voice, and drops what has been heard.</summary>
sealed class SoundStream
{
    // The first pieces stay, so that a loop goes on while the file is opened again.
    const int Piece = SoundDecoder.Piece, KeptPieces = 12, PiecesAhead = 16, IdleMilliseconds = 100;

    readonly SoundSamples samples;
    readonly short[]?[] pieces;
    // The oldest is used first, so the mixer has long finished with it.
    readonly Queue<short[]> spare = new();
    volatile int wanted;

    public SoundStream(SoundSamples samples, Func<bool> isOver)
    {
        this.samples = samples;
        pieces = new short[(samples.Length + Piece - 1) / Piece][];
        pieces[0] = samples.Start;
        Task.Run(() => TryDecode(isOver));
    }

    /// <summary>Returns the piece that holds a sample, or null if it is not decoded yet. Decoding goes on from there.</summary>
    public short[]? PieceAt(int sample, out int start, out int end)
    {
        int index = wanted = sample / Piece;
        (start, end) = (index * Piece, Math.Min((index + 1) * Piece, samples.Length));
        return Volatile.Read(ref pieces[index]);
    }

    /// <summary>A voice waits for its pieces, and the game may wait for the voice. So silence takes the place of what can no longer be read.</summary>
    async Task TryDecode(Func<bool> isOver)
    {
        try
        {
            await Decode(isOver).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            samples.Report(e);
            var silence = NewPiece();
            for (int i = 0; i < pieces.Length; i++)
                if (pieces[i] == null)
                    Volatile.Write(ref pieces[i], silence);
        }
    }

    async Task Decode(Func<bool> isOver)
    {
        var decoder = samples.OpenDecoder();
        while (!isOver())
        {
            int current = wanted;
            int missing = Array.IndexOf(pieces, null, current, Math.Min(PiecesAhead, pieces.Length - current));
            if (missing < 0)
            {
                await Task.Delay(IdleMilliseconds).ConfigureAwait(false);
                continue;
            }
            if (decoder.Position > missing * Piece)
            {
                decoder.Dispose();
                decoder = samples.OpenDecoder();
            }
            DropOutside(current, current + PiecesAhead);
            DecodePiece(decoder);
            // A voice that waits for its piece gets it at full speed.
            if (missing > current)
                await Task.Delay(SoundDecoder.Rest).ConfigureAwait(false);
        }
        decoder.Dispose();
    }

    short[] NewPiece() => new short[(Piece + 1) * samples.Channels];

    void DecodePiece(SoundDecoder decoder)
    {
        int index = decoder.Position / Piece;
        var piece = spare.Count > 2 ? spare.Dequeue() : NewPiece();
        decoder.ReadPiece(piece);
        if (pieces[index] == null)
            Volatile.Write(ref pieces[index], piece);
        else
            spare.Enqueue(piece);
        samples.Start ??= pieces[0];
    }

    void DropOutside(int from, int to)
    {
        for (int i = KeptPieces; i < pieces.Length; i++)
            if ((i < from || i >= to) && pieces[i] is { } piece)
            {
                pieces[i] = null;
                spare.Enqueue(piece);
            }
    }
}
