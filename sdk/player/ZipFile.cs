using System.IO;
using System.Text;
using ICSharpCode.SharpZipLib.Checksum;
using ICSharpCode.SharpZipLib.Zip;

namespace Vantor.SDK;

/// <summary>A profile, text by key, and its form as an archive that only the game can open.</summary>
public class ZipFile : Dictionary<string, string>
{
    const int level = 3;

    public ZipFile() { }

    public ZipFile(IDictionary<string, string> entries) : base(entries) { }

    public ZipFile(byte[] archive, string password) => Load(archive, password);

    public bool Load(byte[] archive, string password) => Load(archive, this, password);

    public byte[] Save(string password) => Save(this, password);

    /// <summary>
    /// Replaces the entries by those of the archive. False when there is no archive; throws when it is damaged or has another password.
    /// </summary>
    public static bool Load(byte[] archive, Dictionary<string, string> entries, string password)
    {
        entries.Clear();
        if (archive == null)
            return false;
        // A deleted profile: an archive of nothing.
        if (archive.Length == 0)
            return true;
        using var reader = new ZipInputStream(new MemoryStream(archive)) { Password = password };
        while (reader.GetNextEntry() is { } entry)
        {
            if (entry.IsDirectory)
                continue;
            var name = entry.Name[(entry.Name.LastIndexOf('/') + 1)..];
            if (string.IsNullOrWhiteSpace(name))
            {
                EngineLog.Write("zip wrong name " + entry.Name);
                continue;
            }
            if (entry.Size < 0)
                continue;
            var text = new byte[entry.Size];
            reader.ReadExactly(text);
            entries[name.Replace(".txt", "")] = Encoding.UTF8.GetString(text);
        }
        return true;
    }

    public static byte[] Save(Dictionary<string, string> entries, string password)
    {
        using var archive = new MemoryStream();
        using var writer = new ZipOutputStream(archive) { UseZip64 = UseZip64.Off, Password = string.IsNullOrEmpty(password) ? null : password };
        writer.SetLevel(level);
        var checksum = new Crc32();
        foreach (var (key, text) in entries)
            Write(key, text);
        Write("fix", "some text fix");
        writer.Finish();
        return archive.ToArray();

        void Write(string key, string text)
        {
            var bytes = Encoding.UTF8.GetBytes(text ?? "");
            checksum.Reset();
            checksum.Update(bytes);
            // Told in advance: otherwise the reader takes an empty text for one of unknown size.
            writer.PutNextEntry(new ZipEntry(key) { IsUnicodeText = true, DateTime = Clocks.DateTimeNow, Size = bytes.Length, Crc = checksum.Value });
            writer.Write(bytes);
            writer.CloseEntry();
        }
    }
}
