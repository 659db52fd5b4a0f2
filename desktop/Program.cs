using System.Diagnostics;
using System.IO;

namespace Cloverfold;

static class Program
{
    static int Main(string[] arguments)
    {
        if (arguments is ["--help" or "-h"])
        {
            Console.WriteLine(Options.Help);
            return 0;
        }
        if (arguments is ["--compile-content"])
        {
            TextCompiler.Compile(AppFiles.ContentFolder, AssetStore.CompiledFile);
            PictureCompiler.Compile(AppFiles.ContentFolder);
            return 0;
        }
        try
        {
            return Run(Options.Read(arguments));
        }
        catch (FormatException e)
        {
            Console.Error.WriteLine($"{e.Message}\n{Options.Help}");
            return 2;
        }
    }

    static int Run(Options options)
    {
        if (options.Data != null)
            AppFiles.DataFolder = options.Data;
        EngineLog.OpenFile(Path.Combine(AppFiles.DataFolder, "log.txt"));
        using var window = new RaylibWindow(App.ProductName, options.Width, options.Height);
        App.Window = window;
        Drawing.Device = new GpuDevice();
        SoundOutput.Use(RaylibSound.Find());
        GameLoop.Start(GameAssemblies.All, () => SceneStore.Load(options.Scene));
        try
        {
            return options.Steps == null ? Play(options, window) : PlaySteps(options, window);
        }
        finally
        {
            // The loudspeaker has a thread of its own, which must not outlive the game.
            SoundOutput.Use(new SilentDevice());
        }
    }

    static int Play(Options options, RaylibWindow window)
    {
        for (var delta = 0f; WindowLoop.Frame(delta); delta = window.Show(FrameTime.TargetRate))
        {
            if (FrameTime.Count == 1)
                EngineLog.Write($"First frame after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.000} s");
            if (options.Screenshot == null || FrameTime.RealNow < options.After)
                continue;
            Screenshot.Save(options.Screenshot);
            App.Quit();
        }
        return 0;
    }

    static int PlaySteps(Options options, RaylibWindow window)
    {
        var simulated = new HeadlessWindow(window);
        App.Window = simulated;
        var player = new SimulatedPlayer(simulated, delta =>
        {
            WindowLoop.Frame(delta);
            window.Show(FrameTime.TargetRate);
        }) { PictureFolder = options.Pictures };
        try
        {
            PlayerScript.Run(options.Steps, player);
            return 0;
        }
        catch (InvalidOperationException e)
        {
            player.Look("failed");
            Console.Error.WriteLine(e.Message);
            return 1;
        }
        finally
        {
            GameLoop.Quit();
        }
    }
}
