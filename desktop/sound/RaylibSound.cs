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

    /// <summary>Seconds until the first attempt to find it again. The next ones come ever later, because each may fill the terminal with errors.</summary>
    const double FirstRetry = 4, LongestRetry = 60;

    const int ClosingMilliseconds = 1000;
    const int ContinueSignal = 18;

    readonly SilentDevice silence = new();

    static SoundMixer mixer;
    static int audioThread;
    AudioStream stream;
    Task reopening = Task.CompletedTask, closing = Task.CompletedTask;
    long mixed;
    double idle, nextTry;

    /// <summary>The machine's sound device, or the silent one where there is none.</summary>
    public static ISoundDevice Find()
    {
        if (MayExist())
        {
            // The runtime's own method does not reach native libraries.
            if (OperatingSystem.IsLinux())
                SetEnvironment("PULSE_LATENCY_MSEC", BufferMilliseconds, overwrite: 0);
            Raylib.InitAudioDevice();
            if (Raylib.IsAudioDeviceReady())
                return new RaylibSound();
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

    [LibraryImport("libc", EntryPoint = "gettid")]
    private static partial int CurrentThread();

    [LibraryImport("libc", EntryPoint = "tgkill")]
    private static partial int SendSignal(int process, int thread, int signal);

    public void Open(SoundMixer source)
    {
        mixer = source;
        Play(source);
    }

    /// <summary>Without a device sounds still have to end, because the game may wait for them.</summary>
    public void Advance(SoundMixer source, double seconds)
    {
        idle = source.Now == mixed ? idle + seconds : 0;
        if (idle > Patience)
            silence.Advance(source, seconds);
        mixed = source.Now;
        if (idle == 0)
            nextTry = FirstRetry;
        if (idle < nextTry || !reopening.IsCompleted)
            return;
        nextTry = idle + Math.Min(idle, LongestRetry);
        reopening = Task.Run(() =>
        {
            if (!Close())
                nextTry = double.PositiveInfinity;
            else
            {
                Raylib.InitAudioDevice();
                if (Raylib.IsAudioDeviceReady())
                    Play(source);
            }
        });
    }

    public void Dispose()
    {
        if (reopening.Wait(ClosingMilliseconds))
            Close();
    }

    void Play(SoundMixer source)
    {
        stream = Raylib.LoadAudioStream((uint)source.Frequency, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Returns false when the library does not let go of the device.</summary>
    bool Close()
    {
        const int wakeMilliseconds = 100;
        // The library is still closing the device, and a second call beside that one could crash.
        if (!closing.IsCompleted)
            return false;
        Raylib.UnloadAudioStream(stream);
        stream = default;
        closing = Task.Run(Raylib.CloseAudioDevice);
        if (closing.Wait(wakeMilliseconds) || !OperatingSystem.IsLinux())
            return closing.Wait(ClosingMilliseconds);
        // The library's thread waits forever for a sound server that has ended. A signal with a handler interrupts that.
        using var handler = PosixSignalRegistration.Create(PosixSignal.SIGCONT, static _ => { });
        SendSignal(Environment.ProcessId, audioThread, ContinueSignal);
        return closing.Wait(ClosingMilliseconds);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var output = new Span<float>(buffer, (int)frames * 2);
        try
        {
            if (OperatingSystem.IsLinux())
                audioThread = CurrentThread();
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
