using System.Text.Json;

namespace Cloverfold.Server;

/// <summary>
/// All that the server knows of players. With a folder it is read from there at the start and written after each change; without one it
/// lives in memory. Use it only inside <see cref="Read"/> and <see cref="Change"/>.
/// </summary>
sealed class PostOffice
{
    public const int GameId = 1;
    const string FileName = "post-office.json";

    readonly Lock gate = new();
    readonly string? folder;
    readonly Ledger ledger;
    readonly Dictionary<long, string> copiesInMemory = [];

    public PostOffice(string? folder)
    {
        this.folder = folder;
        if (folder != null)
            Directory.CreateDirectory(folder);
        var file = folder == null ? null : Path.Combine(folder, FileName);
        ledger = (File.Exists(file) ? JsonSerializer.Deserialize<Ledger>(File.ReadAllText(file)) : null) ?? Ledger.WithNeighbours();
    }

    public static string Now => DateTime.Now.ToString("s");

    public T Read<T>(Func<Ledger, T> read)
    {
        lock (gate)
            return read(ledger);
    }

    public T Change<T>(Func<Ledger, T> change)
    {
        lock (gate)
        {
            var result = change(ledger);
            if (folder != null)
                Replace(Path.Combine(folder, FileName), JsonSerializer.Serialize(ledger));
            return result;
        }
    }

    /// <summary>Returns the text of a saved copy, or null.</summary>
    public string? ReadCopy(long id) =>
        folder == null ? copiesInMemory.GetValueOrDefault(id) : File.Exists(CopyFile(id)) ? File.ReadAllText(CopyFile(id)) : null;

    public void WriteCopy(long id, string text)
    {
        if (folder == null)
            copiesInMemory[id] = text;
        else
            Replace(CopyFile(id), text);
    }

    public void DeleteCopy(long id)
    {
        if (folder == null)
            copiesInMemory.Remove(id);
        else
            File.Delete(CopyFile(id));
    }

    // A server that is killed while it writes leaves the old file whole.
    static void Replace(string path, string text)
    {
        File.WriteAllText(path + ".new", text);
        File.Move(path + ".new", path, overwrite: true);
    }

    string CopyFile(long id) => Path.Combine(folder!, $"copy-{id}.txt");
}
