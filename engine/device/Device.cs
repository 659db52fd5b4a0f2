using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>Facts about the machine that the game runs on.</summary>
public static class Device
{
    static string? id;

    /// <summary>An id that is stable on this machine and different on every other.</summary>
    public static string Id => id ??= ReadId();

    public static string Model => Fact("/sys/devices/virtual/dmi/id/product_name") ?? RuntimeInformation.OSArchitecture + " computer";
    public static string Name => Environment.MachineName;
    public static string Kind => "Desktop";
    public static string Processor => Line("/proc/cpuinfo", "model name") ?? RuntimeInformation.ProcessArchitecture.ToString();

    /// <summary>0 if unknown.</summary>
    public static int ProcessorMhz =>
        int.TryParse(Fact("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq"), out var khz) ? khz / 1000
        : float.TryParse(Line("/proc/cpuinfo", "cpu MHz"), out var mhz) ? (int)mhz : 0;

    public static int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    // The program fills these in when it has a graphics device.
    public static string GraphicsName { get; set; } = "none";
    public static string GraphicsApi { get; set; } = "none";
    public static string GraphicsVersion { get; set; } = "";

    /// <summary>0 if unknown.</summary>
    public static int GraphicsMemoryMb { get; set; }

    public static bool SupportsAstc { get; set; }

    public static string System => RuntimeInformation.OSDescription;

    /// <summary>A desktop cannot vibrate, so the request is written to the service log.</summary>
    public static void Vibrate(int milliseconds) => ServiceLog.Write("vibration", $"{milliseconds} ms");

    static string ReadId()
    {
        // The system's machine id is confidential, so only a hash of it may leave the program.
        var source = Fact("/etc/machine-id") ?? Environment.MachineName;
        var hash = global::System.Security.Cryptography.SHA256.HashData(global::System.Text.Encoding.UTF8.GetBytes("cloverfold " + source));
        return Convert.ToHexStringLower(hash, 0, 16);
    }

    static string? Fact(string path)
    {
        try
        {
            return File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 0 } text ? text : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static string? Line(string path, string name)
    {
        if (!File.Exists(path))
            return null;
        foreach (var line in File.ReadLines(path))
            if (line.StartsWith(name, StringComparison.Ordinal))
                return line[(line.IndexOf(':') + 1)..].Trim();
        return null;
    }
}
