using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Vantor.Engine;

/// <summary>
/// An atlas as the build writes it: a table of its sprites, followed by the pixels of each in the device's format, without runs of transparent
/// pixels. The mipmaps come first, because often nothing else is read. It stays open, so that a game goes on with it when a build replaces it.
/// </summary>
sealed class AtlasFile : IDisposable
{
    const int Version = 7;

    /// <summary>
    /// Smaller sprites are drawn as rectangles. Software drawing shades some pixels twice where triangles meet, and in a small sprite that costs more
    /// than the clear corners. In square units of the world, because shadows are stored with few pixels and drawn large.
    /// </summary>
    const float SmallestWithOutline = 1.4f;

    readonly SafeFileHandle handle;
    readonly Dictionary<string, TextStamp> sources = [];
    readonly List<Entry> entries = [];
    readonly long pixelStart;

    AtlasFile(SafeFileHandle handle, BinaryReader reader)
    {
        this.handle = handle;
        for (int i = reader.ReadInt32(); i > 0; i--)
            sources[reader.ReadString()] = new TextStamp(reader.ReadInt64(), reader.ReadInt64());
        for (int i = reader.ReadInt32(); i > 0; i--)
        {
            var path = reader.ReadString();
            var info = new SpriteInfo(Path.GetFileNameWithoutExtension(path), ReadInt2(), ReadVector(), reader.ReadSingle(),
                new Vector4(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()), reader.ReadInt32());
            var entry = new Entry(path, info, ReadInt2(), ReadInt2(), ReadOutline(), reader.ReadInt64());
            entries.Add(entry with { Silhouette = Silhouette.Read(reader, entry.Size, entry.Offset) });
        }
        pixelStart = reader.BaseStream.Position;

        Int2 ReadInt2() => new(reader.ReadInt32(), reader.ReadInt32());
        Vector2 ReadVector() => new(reader.ReadSingle(), reader.ReadSingle());
        Vector2[] ReadOutline()
        {
            var outline = new Vector2[reader.ReadInt32()];
            for (int i = 0; i < outline.Length; i++)
                outline[i] = ReadVector();
            return outline;
        }
    }

    /// <summary>A sprite and its stored part: the part's size, its offset in the sprite, its outline, and the offset of its pixels in the file.</summary>
    public readonly record struct Entry(string Path, SpriteInfo Info, Int2 Size, Int2 Offset, Vector2[] Outline, long Start)
    {
        /// <summary>Where the sprite can be seen; null until the atlas is written.</summary>
        public Silhouette? Silhouette { get; init; }

        /// <summary>
        /// The pixels at each side that lie outside the sprite. A repeating sprite continues there, or its smoothed edges would let
        /// the background through where it meets itself.
        /// </summary>
        public Int2 Ring => new(Math.Max(0, -Offset.X), Math.Max(0, -Offset.Y));
    }

    public IReadOnlyList<Entry> Entries => entries;

    /// <summary>Opens an atlas file. Returns null if it is missing or this version cannot read it.</summary>
    public static AtlasFile? Open(string file)
    {
        if (!File.Exists(file))
            return null;
        var handle = File.OpenHandle(file, share: FileShare.Read | FileShare.Delete);
        using var reader = new BinaryReader(new FileStream(new SafeFileHandle(handle.DangerousGetHandle(), ownsHandle: false), FileAccess.Read));
        if (reader.BaseStream.Length >= 8 && reader.ReadInt32() == Version)
            return new AtlasFile(handle, reader);
        handle.Dispose();
        return null;
    }

    public void Dispose() => handle.Dispose();

    /// <summary>Whether it was made from exactly these files, as they are now.</summary>
    public bool IsMadeFrom(Dictionary<string, TextStamp> files)
    {
        if (files.Count != sources.Count)
            return false;
        foreach (var (path, stamp) in files)
            if (!IsCurrent(path, stamp))
                return false;
        return true;
    }

    public bool IsCurrent(string path, TextStamp stamp) => sources.TryGetValue(path, out var known) && known == stamp;

    public Entry? Find(string path)
    {
        int index = entries.FindIndex(entry => entry.Path == path);
        return index < 0 ? null : entries[index];
    }

    /// <summary>Reads the stored pixels of a sprite.</summary>
    public Picture ReadPart(in Entry entry)
    {
        var size = SpritePage.SizeOf(entry.Size);
        return new Picture(size.X, size.Y, ReadWithLevels(entry)).Cut(new RectInt(default, entry.Size));
    }

    /// <summary>Reads a sprite's whole picture, including the transparent margins that are not stored.</summary>
    public Picture ReadWhole(in Entry entry)
    {
        var (size, inner) = (entry.Info.Size, new RectInt(entry.Ring, entry.Size - entry.Ring * 2));
        var (part, offset) = (ReadPart(entry).Cut(inner), entry.Offset + entry.Ring);
        var pixels = new byte[size.X * size.Y * 4];
        for (int y = 0, row = part.Width * 4; y < part.Height; y++)
            part.Pixels.AsSpan(y * row, row).CopyTo(pixels.AsSpan(((offset.Y + y) * size.X + offset.X) * 4));
        return new Picture(size.X, size.Y, pixels);
    }

    /// <summary>Creates the atlas. Its sprites are placed in textures when they are first needed.</summary>
    public Atlas Load(string name, SpritePages pages)
    {
        var byName = new Dictionary<string, Entry>();
        foreach (var entry in entries)
            byName[entry.Info.Name] = entry;
        return new Atlas(name, (sprite, isWhole) => byName.TryGetValue(sprite, out var entry) ? MakeArea(entry, pages, !isWhole && SpriteDetail.StartsHalf(entry.Info)) : null, ReferenceEquals(pages, SpritePages.Common) ? null : pages);
    }

    /// <summary>Writes a copy in which some sprites take far less room, and longer to read.</summary>
    public void WriteSmaller(string target, Predicate<Entry> isMadeSmall) =>
        Write(target, sources, entries.ConvertAll(entry => (entry, ReadWithLevels(entry))), isMadeSmall);

    byte[] ReadWithLevels(in Entry entry)
    {
        var size = SpritePage.SizeOf(entry.Size);
        var pixels = new byte[PictureMath.SizeWithLevels(size.X, size.Y, SpritePage.Levels)];
        Read(entry, isHalf: false, pixels);
        return pixels;
    }

    SpriteArea MakeArea(Entry entry, SpritePages pages, bool isHalf)
    {
        var place = pages.Add(SpritePage.SizeOf(entry.Size), isHalf, ReaderOf(entry, isHalf));
        var (texture, info, outline) = (place.Page, entry.Info, entry.Outline);
        var area = new RectInt(place.Area.Position + entry.Ring, entry.Size - entry.Ring * 2);
        Vector2 offset = entry.Offset + entry.Ring, at = area.Position;
        if (outline.Length == 4 || entry.Size.X * entry.Size.Y < SmallestWithOutline * info.PixelsPerUnit * info.PixelsPerUnit)
            return SpriteArea.Whole(texture, area, offset, info.Pivot, info.PixelsPerUnit, place);
        var triangles = new ushort[(outline.Length - 2) * 3];
        for (int i = 0; i < triangles.Length; i += 3)
            (triangles[i + 1], triangles[i + 2]) = ((ushort)(i / 3 + 1), (ushort)(i / 3 + 2));
        return new SpriteArea
        {
            Texture = texture,
            Place = place,
            Rect = area,
            Offset = offset,
            Vertices = Array.ConvertAll(outline, point => (point + offset - info.Pivot) / info.PixelsPerUnit),
            UV = Array.ConvertAll(outline, point => (point + at) / new Vector2(texture.Width, texture.Height)),
            Triangles = triangles,
        };
    }

    /// <summary>
    /// A sprite that is stored small begins to decode at once on another thread. All sprites of a frame get their areas before the first is
    /// drawn, so they decode side by side.
    /// </summary>
    SpritePage.Reader ReaderOf(Entry entry, bool isHalf)
    {
        var decoding = ReadSmall(entry) is { } encoded ? Task.Run(() => SmallPixels.Decode(encoded, SpritePage.SizeOf(entry.Size))) : null;
        return pixels =>
        {
            // Only the first read finds it decoded. A texture that has left the device reads the file again.
            if (Interlocked.Exchange(ref decoding, null) is { } decoded)
                decoded.GetAwaiter().GetResult().MoveTo(pixels);
            else
                Read(entry, isHalf, pixels);
        };
    }

    /// <summary>Returns null if the sprite is not stored as <see cref="SmallPixels"/>.</summary>
    byte[]? ReadSmall(in Entry entry)
    {
        long start = pixelStart + entry.Start;
        int length = ReadLength(ref start);
        if (length >= 0)
            return null;
        var encoded = new byte[-length];
        ReadAll(encoded, start);
        return encoded;
    }

    /// <summary>Reads a sprite's pixels with their margin and mipmaps, or only the mipmaps.</summary>
    void Read(in Entry entry, bool isHalf, Span<byte> pixels)
    {
        var size = SpritePage.SizeOf(entry.Size);
        long start = pixelStart + entry.Start;
        int length = ReadLength(ref start);
        if (length < 0)
        {
            SmallPixels.Decode(ReadSmall(entry)!, size).MoveTo(pixels);
            return;
        }
        int whole = isHalf ? 0 : size.X * size.Y * 4;
        ReadPacked(start, length, pixels[whole..]);
        if (isHalf)
            return;
        start += length;
        length = ReadLength(ref start);
        ReadPacked(start, length, pixels[..whole]);
    }

    void ReadPacked(long start, int length, Span<byte> pixels)
    {
        // The packed pixels are read into the end of the buffer and unpacked in place towards its start.
        var packed = pixels[^length..];
        ReadAll(packed, start);
        if (length < pixels.Length)
            ClearRuns.Unpack(packed, pixels);
    }

    int ReadLength(ref long start)
    {
        Span<byte> length = stackalloc byte[sizeof(int)];
        ReadAll(length, start);
        start += sizeof(int);
        return BitConverter.ToInt32(length);
    }

    void ReadAll(Span<byte> bytes, long start)
    {
        for (int done = 0; done < bytes.Length;)
            done += RandomAccess.Read(handle, bytes[done..], start + done) is > 0 and var count ? count : throw new EndOfStreamException("the file is too short");
    }

    /// <summary>Writes an atlas. Each sprite's pixels include their margin and all mipmaps.</summary>
    /// <param name="isMadeSmall">Selects the sprites that are stored as <see cref="SmallPixels"/>. Their length is written negated.</param>
    public static void Write(string file, Dictionary<string, TextStamp> sources, List<(Entry Sprite, byte[] Pixels)> sprites, Predicate<Entry>? isMadeSmall = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var parts = new byte[sprites.Count][][];
        var silhouettes = new byte[sprites.Count][];
        Parallel.For(0, sprites.Count, i =>
        {
            var ((sprite, pixels), size) = (sprites[i], SpritePage.SizeOf(sprites[i].Sprite.Size));
            int whole = size.X * size.Y * 4;
            silhouettes[i] = Silhouette.Trace(pixels, sprite.Size, size.X);
            parts[i] = isMadeSmall?.Invoke(sprite) == true ? [SmallPixels.Encode(pixels, size)] : [ClearRuns.Pack(pixels.AsSpan(whole)), ClearRuns.Pack(pixels.AsSpan(0, whole))];
        });
        using (var writer = new BinaryWriter(File.Create(file + ".new")))
        {
            writer.Write(Version);
            writer.Write(sources.Count);
            foreach (var (path, stamp) in sources)
            {
                writer.Write(path);
                writer.Write(stamp.Length);
                writer.Write(stamp.Time);
            }
            writer.Write(sprites.Count);
            long start = 0;
            for (int i = 0; i < parts.Length; i++)
            {
                var (path, info, size, offset, outline, _) = sprites[i].Sprite;
                writer.Write(path);
                WriteAll(info.Size.X, info.Size.Y);
                WriteFloats(info.Pivot.X, info.Pivot.Y, info.PixelsPerUnit, info.Border.X, info.Border.Y, info.Border.Z, info.Border.W);
                WriteAll(info.Frames, size.X, size.Y, offset.X, offset.Y, outline.Length);
                foreach (var point in outline)
                    WriteFloats(point.X, point.Y);
                writer.Write(start);
                writer.Write(silhouettes[i]);
                foreach (var part in parts[i])
                    start += sizeof(int) + part.Length;
            }
            foreach (var ofSprite in parts)
                foreach (var part in ofSprite)
                {
                    writer.Write(ofSprite.Length == 1 ? -part.Length : part.Length);
                    writer.Write(part);
                }

            void WriteAll(params ReadOnlySpan<int> numbers)
            {
                foreach (int number in numbers)
                    writer.Write(number);
            }
            void WriteFloats(params ReadOnlySpan<float> numbers)
            {
                foreach (float number in numbers)
                    writer.Write(number);
            }
        }
        // A game that starts meanwhile reads the old or the new one. Windows lets no file be moved over one that a running game has open.
        if (File.Exists(file))
            File.Replace(file + ".new", file, null);
        else
            File.Move(file + ".new", file);
    }
}
