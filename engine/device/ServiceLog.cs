using System.IO;

namespace Vantor.Engine;

/// <summary>
/// Where services that a desktop lacks leave their traces: notifications, shares, analytics and vibration. The file lies beside the
/// saved game, so that a person can see what a phone would have done.
/// </summary>
public static class ServiceLog
{
    static TextWriter? file;

    /// <summary>Raised with the service's name and what it was asked for.</summary>
    public static event Action<string, string>? Written;

    public static string Path => global::System.IO.Path.Combine(AppFiles.DataFolder, "services.log");

    public static void Write(string service, string text)
    {
        try
        {
            if (file == null)
            {
                Directory.CreateDirectory(AppFiles.DataFolder);
                file = TextWriter.Synchronized(new StreamWriter(Path, append: true) { AutoFlush = true });
            }
            file.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {service}: {text}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk stops no service.
        }
        Written?.Invoke(service, text);
    }
}
