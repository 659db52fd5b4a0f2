using System.Collections.Concurrent;
using System.Threading;

namespace Vantor.Engine;

/// <summary>
/// The log of the services that a desktop lacks: notifications, shares, analytics and vibration. The file lies beside the saved game, so
/// that a person can see what a phone would have done. Another thread writes it twice a second.
/// </summary>
public static class ServiceLog
{
    /// <summary>A file that has reached this size becomes the previous one, and the one before that is deleted.</summary>
    public const int MaxFileBytes = 1 << 20;
    const int MaxWaitingLines = 10_000, FlushMilliseconds = 500;

    static readonly ConcurrentQueue<(DateTime Utc, string Service, string Text)> waiting = new();
    static readonly Lock writing = new();
    static readonly Timer flusher = new(static _ => Flush(), null, FlushMilliseconds, FlushMilliseconds);

    static ServiceLog() => AppDomain.CurrentDomain.ProcessExit += static (_, _) =>
    {
        flusher.Dispose();
        Flush();
    };

    /// <summary>Raised with the service's name and what it was asked for.</summary>
    public static event Action<string, string>? Written;

    /// <summary>The file's path.</summary>
    public static string Path => global::System.IO.Path.Combine(AppFiles.DataFolder, "services.log");

    /// <summary>Adds a line without waiting for the disk.</summary>
    public static void Write(string service, string text)
    {
        if (waiting.Count < MaxWaitingLines)
            waiting.Enqueue((DateTime.UtcNow, service, text));
        Written?.Invoke(service, text);
    }

    /// <summary>Writes all waiting lines to the file before it returns.</summary>
    public static void Flush()
    {
        lock (writing)
        {
            if (waiting.IsEmpty)
                return;
            var lines = new StringBuilder();
            for (var left = waiting.Count; left > 0 && waiting.TryDequeue(out var line); left--)
                lines.AppendLine($"{line.Utc.ToLocalTime():yyyy-MM-dd HH:mm:ss} {line.Service}: {line.Text.ReplaceLineEndings(" ")}");
            try
            {
                Directory.CreateDirectory(AppFiles.DataFolder);
                if (AppFiles.Length(Path) >= MaxFileBytes)
                    File.Move(Path, global::System.IO.Path.ChangeExtension(Path, ".previous.log"), overwrite: true);
                File.AppendAllText(Path, lines.ToString());
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk must not stop a service.
            }
        }
    }
}
