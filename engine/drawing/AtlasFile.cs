using System.IO;
using Microsoft.Win32.SafeHandles;

namespace Vantor.Engine;

/// <summary>An atlas as the build writes it: what its sprites are, then the textures as the device takes them, ready to be read at once.</summary>
sealed class AtlasFile
{
    const int Version = 2;

    /// <summary>Holds most pages.</summary>
    const int LeastBuffer = 22 << 20;

    // Many pages come at once, each some 20 MB, and the collector would let them lie for long.
    static readonly WeakReference<byte[]> buffer = new([]);

    readonly string file;
    readonly Dictionary<string, TextStamp> sources = [];
    readonly List<(int Width, int Height, long Start)> pages = [];
    readonly List<Entry> entries = [];

    AtlasFile(string file) => this.file = file;

    /// <summary>A sprite, and the part of it that is kept: where it begins in the sprite and in the page, and its outline.</summary>
    public readonly record struct Entry(string Path, SpriteInfo Info, int Page, RectInt Place, Int2 Offset, Vector2[] Outline);

    public IReadOnlyList<Entry> Entries => entries;

    /// <summary>The atlas in a file; none if there is none that this version can read.</summary>
    public static AtlasFile? Open(string file)
    {
        if (!File.Exists(file)) return null;
        using var reader = new BinaryReader(File.OpenRead(file));
        if (reader.BaseStream.Length < 8 || reader.ReadInt32() != Version) return null;
        var atlas = new AtlasFile(file);
        for (int i = reader.ReadInt32(); i > 0; i--) atlas.sources[reader.ReadString()] = new TextStamp(reader.ReadInt64(), reader.ReadInt64());
        for (int i = reader.ReadInt32(); i > 0; i--) atlas.pages.Add((reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt64()));
        for (int i = reader.ReadInt32(); i > 0; i--)
        {
            var path = reader.ReadString();
            var info = new SpriteInfo(Path.GetFileNameWithoutExtension(path), ReadInt2(), ReadVector(), reader.ReadSingle(),
                new Vector4(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()), reader.ReadInt32());
            atlas.entries.Add(new Entry(path, info, reader.ReadInt32(), new RectInt(ReadInt2(), ReadInt2()), ReadInt2(), ReadOutline()));
        }
        return atlas;

        Int2 ReadInt2() => new(reader.ReadInt32(), reader.ReadInt32());
        Vector2 ReadVector() => new(reader.ReadSingle(), reader.ReadSingle());
        Vector2[] ReadOutline()
        {
            var outline = new Vector2[reader.ReadInt32()];
            for (int i = 0; i < outline.Length; i++) outline[i] = ReadVector();
            return outline;
        }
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

    /// <summary>The pixels that are kept of a sprite.</summary>
    public Picture ReadPart(in Entry entry)
    {
        var (place, page) = (entry.Place, pages[entry.Page]);
        var pixels = new byte[place.Width * place.Height * 4];
        using var handle = File.OpenHandle(file);
        for (int y = 0, row = place.Width * 4; y < place.Height; y++)
            Read(handle, pixels.AsSpan(y * row, row), page.Start + ((place.Y + y) * page.Width + place.X) * 4L);
        return new Picture(place.Width, place.Height, pixels);
    }

    /// <summary>The atlas with its textures, which read themselves when drawn.</summary>
    public Atlas Load(string name)
    {
        var textures = new Texture[pages.Count];
        for (int i = 0; i < textures.Length; i++)
        {
            var (width, height, start) = pages[i];
            textures[i] = new ContentTexture(width, height, AtlasPage.Levels, () => ReadPage(width, height, start)) { ObjectName = $"{name} {i}" };
        }
        var areas = new Dictionary<string, SpriteArea>();
        foreach (var entry in entries) areas[entry.Info.Name] = MakeArea(entry, textures[entry.Page]);
        return new Atlas(name, areas);
    }

    static SpriteArea MakeArea(in Entry entry, Texture texture)
    {
        var (info, place, outline) = (entry.Info, entry.Place, entry.Outline);
        var offset = new Vector2(entry.Offset.X, entry.Offset.Y);
        if (outline.Length == 4) return SpriteArea.Whole(texture, place, offset, info.Pivot, info.PixelsPerUnit);
        var triangles = new ushort[(outline.Length - 2) * 3];
        for (int i = 0; i < triangles.Length; i += 3) (triangles[i + 1], triangles[i + 2]) = ((ushort)(i / 3 + 1), (ushort)(i / 3 + 2));
        return new SpriteArea
        {
            Texture = texture,
            Rect = place,
            Offset = offset,
            Vertices = Array.ConvertAll(outline, point => (point + offset - info.Pivot) / info.PixelsPerUnit),
            UV = Array.ConvertAll(outline, point => (point + new Vector2(place.X, place.Y)) / new Vector2(texture.Width, texture.Height)),
            Triangles = triangles,
        };
    }

    /// <summary>The pixels are good until the next page is read.</summary>
    byte[] ReadPage(int width, int height, long start)
    {
        int size = PictureMath.SizeWithLevels(width, height, AtlasPage.Levels);
        if (!buffer.TryGetTarget(out var pixels) || pixels.Length < size)
            buffer.SetTarget(pixels = GC.AllocateUninitializedArray<byte>(Math.Max(size, LeastBuffer)));
        using var handle = File.OpenHandle(file);
        Read(handle, pixels.AsSpan(0, size), start);
        return pixels;
    }

    static void Read(SafeFileHandle handle, Span<byte> into, long start)
    {
        for (int done = 0; done < into.Length;)
            done += RandomAccess.Read(handle, into[done..], start + done) is > 0 and var count ? count : throw new EndOfStreamException("the file is too short");
    }

    /// <summary>Writes an atlas; each page brings its pixels with all levels.</summary>
    public static void Write(string file, Dictionary<string, TextStamp> sources, List<Entry> entries, List<(int Width, int Height, byte[] Pixels)> pages)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using (var writer = new BinaryWriter(File.Create(file + ".new")))
        {
            // Twice, since only after the first time it is known where the pages begin.
            long start = 0;
            for (int round = 0; round < 2; round++)
            {
                writer.BaseStream.Position = 0;
                writer.Write(Version);
                writer.Write(sources.Count);
                foreach (var (path, stamp) in sources)
                {
                    writer.Write(path);
                    writer.Write(stamp.Length);
                    writer.Write(stamp.Time);
                }
                writer.Write(pages.Count);
                long next = start;
                foreach (var (width, height, pixels) in pages)
                {
                    writer.Write(width);
                    writer.Write(height);
                    writer.Write(next);
                    next += pixels.Length;
                }
                writer.Write(entries.Count);
                foreach (var (path, info, page, place, offset, outline) in entries)
                {
                    writer.Write(path);
                    WriteAll(info.Size.X, info.Size.Y);
                    WriteFloats(info.Pivot.X, info.Pivot.Y, info.PixelsPerUnit, info.Border.X, info.Border.Y, info.Border.Z, info.Border.W);
                    WriteAll(info.Frames, page, place.X, place.Y, place.Width, place.Height, offset.X, offset.Y, outline.Length);
                    foreach (var point in outline) WriteFloats(point.X, point.Y);
                }
                writer.Flush();
                start = writer.BaseStream.Position;
            }
            foreach (var page in pages) writer.Write(page.Pixels);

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
