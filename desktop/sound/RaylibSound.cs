using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Cloverfold;

/// <summary>The sound device. The mixer fills its one stream on the library's audio thread.</summary>
sealed unsafe class RaylibSound : ISoundDevice
{
    static SoundMixer mixer;
    AudioStream stream;

    /// <summary>The machine's sound device, or the silent one where there is none.</summary>
    public static ISoundDevice Find()
    {
        if (MayExist())
        {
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

    public void Open(SoundMixer source)
    {
        mixer = source;
        stream = Raylib.LoadAudioStream((uint)source.Frequency, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    public void Advance(SoundMixer source, double seconds) { }

    public void Dispose()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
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
