using System.IO;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Vantor.Engine;

/// <summary>
/// An atlas as the build writes it: a table of its sprites, followed by the pixels of each in the device's format, without runs of transparent
/// pixels.
/// </summary>
sealed class AtlasFile
{
    const int Version = 4;

    readonly string file;
    readonly Dictionary<string, TextStamp> sources = [];
    readonly List<Entry> entries = [];
    readonly long pixelStart;

    AtlasFile(string file, BinaryReader reader)
    {
        this.file = file;
        for (int i = reader.ReadInt32(); i > 0; i--) sources[reader.ReadString()] = new TextStamp(reader.ReadInt64(), reader.ReadInt64());
        for (int i = reader.ReadInt32(); i > 0; i--)
        {
            var path = reader.ReadString();
            var info = new SpriteInfo(Path.GetFileNameWithoutExtension(path), ReadInt2(), ReadVector(), reader.ReadSingle(),
                new Vector4(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()), reader.ReadInt32());
            entries.Add(new Entry(path, info, ReadInt2(), ReadInt2(), ReadOutline(), reader.ReadInt64()));
        }
        pixelStart = reader.BaseStream.Position;

        Int2 ReadInt2() => new(reader.ReadInt32(), reader.ReadInt32());
        Vector2 ReadVector() => new(reader.ReadSingle(), reader.ReadSingle());
        Vector2[] ReadOutline()
        {
            var outline = new Vector2[reader.ReadInt32()];
            for (int i = 0; i < outline.Length; i++) outline[i] = ReadVector();
            return outline;
        }
    }

    /// <summary>A sprite and its stored part: the part's size, its offset in the sprite, its outline, and the offset of its pixels in the file.</summary>
    public readonly record struct Entry(string Path, SpriteInfo Info, Int2 Size, Int2 Offset, Vector2[] Outline, long Start);

    public IReadOnlyList<Entry> Entries => entries;

    /// <summary>Opens an atlas file. Returns null if it is missing or this version cannot read it.</summary>
    public static AtlasFile? Open(string file)
    {
        if (!File.Exists(file)) return null;
        using var reader = new BinaryReader(File.OpenRead(file));
        return reader.BaseStream.Length < 8 || reader.ReadInt32() != Version ? null : new AtlasFile(file, reader);
    }

    /// <summary>Whether it was made from exactly these files, as they are now.</summary>
    public bool IsMadeFrom(Dictionary<string, TextStamp> files)
    {
        if (files.Count != sources.Count) return false;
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
        var (part, size) = (ReadPart(entry), entry.Info.Size);
        var pixels = new byte[size.X * size.Y * 4];
        for (int y = 0, row = part.Width * 4; y < part.Height; y++)
            part.Pixels.AsSpan(y * row, row).CopyTo(pixels.AsSpan(((entry.Offset.Y + y) * size.X + entry.Offset.X) * 4));
        return new Picture(size.X, size.Y, pixels);
    }

    /// <summary>Creates the atlas. Its sprites are placed in textures when they are first needed.</summary>
    public Atlas Load(string name, SpritePages pages)
    {
        var byName = new Dictionary<string, Entry>();
        foreach (var entry in entries) byName[entry.Info.Name] = entry;
        return new Atlas(name, sprite => byName.TryGetValue(sprite, out var entry) ? MakeArea(entry, pages) : null, ReferenceEquals(pages, SpritePages.Common) ? null : pages);
    }

    /// <summary>Writes a copy in which some sprites take far less room, and longer to read.</summary>
    public void WriteSmaller(string target, Predicate<Entry> isMadeSmall) =>
        Write(target, sources, entries.ConvertAll(entry => (entry, ReadWithLevels(entry))), isMadeSmall);

    byte[] ReadWithLevels(in Entry entry)
    {
        var size = SpritePage.SizeOf(entry.Size);
        var pixels = new byte[PictureMath.SizeWithLevels(size.X, size.Y, SpritePage.Levels)];
        Read(entry, pixels);
        return pixels;
    }

    SpriteArea MakeArea(Entry entry, SpritePages pages)
    {
        var place = pages.Add(SpritePage.SizeOf(entry.Size), ReaderOf(entry));
        var (texture, info, outline) = (place.Page, entry.Info, entry.Outline);
        Vector2 offset = new(entry.Offset.X, entry.Offset.Y), at = new(place.Area.X, place.Area.Y);
        var area = new RectInt(place.Area.X, place.Area.Y, entry.Size.X, entry.Size.Y);
        if (outline.Length == 4) return SpriteArea.Whole(texture, area, offset, info.Pivot, info.PixelsPerUnit, place);
        var triangles = new ushort[(outline.Length - 2) * 3];
        for (int i = 0; i < triangles.Length; i += 3) (triangles[i + 1], triangles[i + 2]) = ((ushort)(i / 3 + 1), (ushort)(i / 3 + 2));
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
    SpritePage.Reader ReaderOf(Entry entry)
    {
        var decoding = ReadSmall(entry) is { } encoded ? Task.Run(() => SmallPixels.Decode(encoded, SpritePage.SizeOf(entry.Size))) : null;
        return pixels =>
        {
            // Only the first read finds it decoded. A texture that has left the device reads the file again.
            if (Interlocked.Exchange(ref decoding, null) is { } decoded) decoded.GetAwaiter().GetResult().MoveTo(pixels);
            else Read(entry, pixels);
        };
    }

    /// <summary>Returns null if the sprite is not stored as <see cref="SmallPixels"/>.</summary>
    byte[]? ReadSmall(in Entry entry)
    {
        using var handle = File.OpenHandle(file);
        int length = ReadLength(handle, entry);
        if (length >= 0) return null;
        var encoded = new byte[-length];
        ReadAll(handle, encoded, pixelStart + entry.Start + sizeof(int));
        return encoded;
    }

    /// <summary>Reads a sprite's pixels with their margin and mipmaps.</summary>
    void Read(in Entry entry, Span<byte> pixels)
    {
        using var handle = File.OpenHandle(file);
        int length = ReadLength(handle, entry);
        if (length < 0)
        {
            SmallPixels.Decode(ReadSmall(entry)!, SpritePage.SizeOf(entry.Size)).MoveTo(pixels);
            return;
        }
        // The packed pixels are read into the end of the buffer and unpacked in place towards its start.
        var packed = pixels[^length..];
        ReadAll(handle, packed, pixelStart + entry.Start + sizeof(int));
        if (packed.Length < pixels.Length) ClearRuns.Unpack(packed, pixels);
    }

    int ReadLength(SafeFileHandle handle, in Entry entry)
    {
        Span<byte> length = stackalloc byte[sizeof(int)];
        ReadAll(handle, length, pixelStart + entry.Start);
        return BitConverter.ToInt32(length);
    }

    static void ReadAll(SafeFileHandle handle, Span<byte> bytes, long start)
    {
        for (int done = 0; done < bytes.Length;)
            done += RandomAccess.Read(handle, bytes[done..], start + done) is > 0 and var count ? count : throw new EndOfStreamException("the file is too short");
    }

    /// <summary>Writes an atlas. Each sprite's pixels include their margin and all mipmaps.</summary>
    /// <param name="isMadeSmall">Selects the sprites that are stored as <see cref="SmallPixels"/>. Their length is written negated.</param>
    public static void Write(string file, Dictionary<string, TextStamp> sources, List<(Entry Sprite, byte[] Pixels)> sprites, Predicate<Entry>? isMadeSmall = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        isMadeSmall ??= static _ => false;
        sprites = [.. sprites];
        System.Threading.Tasks.Parallel.For(0, sprites.Count, i =>
        {
            var (sprite, pixels) = sprites[i];
            sprites[i] = (sprite, isMadeSmall(sprite) ? SmallPixels.Encode(pixels, SpritePage.SizeOf(sprite.Size)) : ClearRuns.Pack(pixels));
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
            foreach (var ((path, info, size, offset, outline, _), pixels) in sprites)
            {
                writer.Write(path);
                WriteAll(info.Size.X, info.Size.Y);
                WriteFloats(info.Pivot.X, info.Pivot.Y, info.PixelsPerUnit, info.Border.X, info.Border.Y, info.Border.Z, info.Border.W);
                WriteAll(info.Frames, size.X, size.Y, offset.X, offset.Y, outline.Length);
                foreach (var point in outline) WriteFloats(point.X, point.Y);
                writer.Write(start);
                start += sizeof(int) + pixels.Length;
            }
            foreach (var (sprite, pixels) in sprites)
            {
                writer.Write(isMadeSmall(sprite) ? -pixels.Length : pixels.Length);
                writer.Write(pixels);
            }

            void WriteAll(params ReadOnlySpan<int> numbers)
            {
                foreach (int number in numbers) writer.Write(number);
            }
            void WriteFloats(params ReadOnlySpan<float> numbers)
            {
                foreach (float number in numbers) writer.Write(number);
            }
        }
        // A game that starts meanwhile reads the old or the new one.
        File.Move(file + ".new", file, overwrite: true);
    }
}
