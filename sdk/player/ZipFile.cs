using ICSharpCode.SharpZipLib.Zip;

namespace Vantor.SDK;

/// <summary>A profile as strings by key, and its conversion to and from a password-protected archive.</summary>
public class ZipFile : Dictionary<string, string>
{
    /// <summary>What all texts of a profile may take. A late farm takes some hundred kilobytes, while a small archive can unpack to gigabytes.</summary>
    public const int MaxTextBytes = 16 << 20;

    const int level = 3;

    static int usualLength;

    public ZipFile() { }

    public ZipFile(IDictionary<string, string> entries) : base(entries) { }

    public ZipFile(byte[] archive, string password) => Load(archive, password);

    public bool Load(byte[] archive, string password) => Load(archive, this, password);

    public byte[] Save(string password) => Save(this, password);

    /// <summary>
    /// Replaces the entries by those of the archive. False when there is no archive; throws when it is damaged, has another password or is longer
    /// than <see cref="MaxTextBytes"/>.
    /// </summary>
    public static bool Load(byte[] archive, Dictionary<string, string> entries, string password)
    {
        entries.Clear();
        if (archive == null)
            return false;
        // A deleted profile is stored as an empty archive.
        if (archive.Length == 0)
            return true;
        using var reader = new ZipInputStream(new MemoryStream(archive)) { Password = password };
        var left = MaxTextBytes;
        while (reader.GetNextEntry() is { } entry)
        {
            if (entry.Size > left)
                throw new InvalidDataException($"The archive holds more than {MaxTextBytes} bytes.");
            var text = new byte[Math.Max(entry.Size, 0)];
            reader.ReadExactly(text);
            left -= text.Length;
            // The reader would unpack the rest of an entry that is longer than it claims, however long that is. Empty texts are stored unpacked.
            if ((entry.Size != 0 || entry.CompressionMethod != CompressionMethod.Stored) && reader.ReadByte() >= 0)
                throw new InvalidDataException($"The entry {entry.Name} is longer than it claims.");
            if (entry.IsDirectory)
                continue;
            var name = entry.Name[(entry.Name.LastIndexOf('/') + 1)..];
            if (string.IsNullOrWhiteSpace(name))
            {
                EngineLog.Write("zip wrong name " + entry.Name);
                continue;
            }
            if (entry.Size >= 0)
                entries[name.Replace(".txt", "")] = Encoding.UTF8.GetString(text);
        }
        return true;
    }

    public static byte[] Save(Dictionary<string, string> entries, string password)
    {
        using var archive = new MemoryStream(usualLength);
        using var writer = new ZipOutputStream(archive, bufferSize: 4096) { UseZip64 = UseZip64.Off, Password = string.IsNullOrEmpty(password) ? null : password };
        writer.SetLevel(level);
        var encoder = Encoding.UTF8.GetEncoder();
        Span<byte> bytes = stackalloc byte[4096];
        foreach (var (key, text) in entries)
            Write(key, text, bytes);
        Write("fix", "some text fix", bytes);
        writer.Finish();
        usualLength = (int)archive.Length + (int)archive.Length / 8;
        return archive.ToArray();

        void Write(string key, string text, Span<byte> bytes)
        {
            var entry = new ZipEntry(key) { IsUnicodeText = true, DateTime = Clocks.DateTimeNow };
            // The size is set in advance, because the reader would otherwise treat an empty text as one of unknown size.
            if (string.IsNullOrEmpty(text))
                (entry.Size, entry.Crc) = (0, 0);
            writer.PutNextEntry(entry);
            // The text is processed in chunks, because texts are large and allocating memory is slow.
            for (var left = text.AsSpan(); !left.IsEmpty;)
            {
                encoder.Convert(left, bytes, flush: true, out var read, out var written, out _);
                writer.Write(bytes[..written]);
                left = left[read..];
            }
            writer.CloseEntry();
        }
    }
}
