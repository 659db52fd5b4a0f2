using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Cloverfold;

/// <summary>The sound device. The mixer fills its one stream on the library's audio thread.</summary>
sealed unsafe partial class RaylibSound : ISoundDevice
{
    /// <summary>The library asks the sound server of Linux for 25 ms, which leaves gaps in the music whenever the processors are busy.</summary>
    const string BufferMilliseconds = "50";

    /// <summary>A device that has asked for nothing for so many seconds has disappeared.</summary>
    const double Patience = 1;

    const int ClosingMilliseconds = 1000;

    readonly SilentDevice silence = new();

    static SoundMixer mixer;
    AudioStream stream;
    long mixed;
    double idle;

    /// <summary>The machine's sound device, or the silent one where there is none.</summary>
    public static ISoundDevice Find()
    {
        if (MayExist())
        {
            // The runtime's own method does not reach native libraries.
            if (OperatingSystem.IsLinux())
                SetEnvironment("PULSE_LATENCY_MSEC", BufferMilliseconds, overwrite: 0);
            Raylib.InitAudioDevice();
            if (Raylib.IsAudioDeviceReady()) return new RaylibSound();
        }
        EngineLog.Warning("There is no sound device: the game runs silently.");
        return new SilentDevice();
    }

    /// <summary>If there is certainly no sound device, probing for one fills the terminal with errors from system libraries.</summary>
    static bool MayExist() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null || Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") != null
        || Directory.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run", "pulse"));

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);

    public void Open(SoundMixer source)
    {
        mixer = source;
        stream = Raylib.LoadAudioStream((uint)source.Frequency, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Without a device sounds still have to end, because the game may wait for them. It may also come back.</summary>
    public void Advance(SoundMixer source, double seconds)
    {
        idle = source.Now == mixed ? idle + seconds : 0;
        if (idle > Patience)
            silence.Advance(source, seconds);
        mixed = source.Now;
    }

    public void Dispose()
    {
        // When the sound server has ended, the library waits for it forever.
        Task.Run(() =>
        {
            Raylib.UnloadAudioStream(stream);
            Raylib.CloseAudioDevice();
        }).Wait(ClosingMilliseconds);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var output = new Span<float>(buffer, (int)frames * 2);
        try
        {
            if (mixer != null)
            {
                mixer.Read(output);
                return;
            }
        }
        catch (Exception e)
        {
            // An unhandled exception on this thread would end the game, so the sound is turned off instead.
            mixer = null;
            EngineLog.Exception(e);
        }
        output.Clear();
    }
}
