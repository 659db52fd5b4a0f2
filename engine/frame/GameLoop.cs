using System.Reflection;

namespace Vantor.Engine;

/// <summary>
/// Runs the game frame by frame. The program's window drives it, and so do tests, without any window.
/// </summary>
public static class GameLoop
{
    /// <summary>Components up to this order run before the pointer's events.</summary>
    internal const int EarlyOrder = -9000;

    static readonly List<(int Order, Action Run)>[] systems = MakeSystems();

    /// <summary>Raised after the window's size changed, before components see it.</summary>
    public static event Action? Resized;

    /// <summary>The size of the window's picture in pixels.</summary>
    public static Int2 ScreenSize { get; private set; } = new(1280, 720);

    public static bool IsPaused { get; private set; }

    /// <summary>Registers an action that runs in every frame in the given phase. Lower orders run first.</summary>
    public static void Add(FramePhase phase, int order, Action run)
    {
        var list = systems[(int)phase];
        int at = list.Count;
        while (at > 0 && list[at - 1].Order > order)
            at--;
        list.Insert(at, (order, run));
    }

    /// <summary>Runs the start hooks of the given assemblies, and loads the first scene between their two phases.</summary>
    public static void Start(Assembly[] assemblies, Action loadFirstScene)
    {
        FrameTasks.Install();
        var hooks = new StartHooks(assemblies);
        hooks.Run(StartPhase.BeforeFirstScene);
        loadFirstScene();
        hooks.Run(StartPhase.AfterFirstScene);
    }

    /// <summary>Runs one frame, `delta` real seconds after the last one. Does nothing while paused.</summary>
    public static void Frame(float delta)
    {
        if (IsPaused || App.IsQuitting)
            return;
        FrameTasks.Install();
        FrameTime.BeginFrame(delta);
        Run(FramePhase.Window);
        if (IsPaused || App.IsQuitting)
            return;
        FrameWalk.RunEarly();
        Run(FramePhase.Pointer);
        while (FrameTime.BeginStep())
        {
            FrameWalk.RunStep();
            CoroutineRunner.RunStep();
            Run(FramePhase.Bodies);
        }
        FrameTime.EndSteps();
        FrameWalk.RunFrame();
        CoroutineRunner.RunFrame();
        FrameTasks.Run();
        Run(FramePhase.Motion);
        FrameWalk.RunAfterFrame();
        Run(FramePhase.Sound);
        Run(FramePhase.Layout);
        Run(FramePhase.Drawing);
        CoroutineRunner.RunFrameEnd();
        LateDestruction.Run();
    }

    /// <summary>Pauses or resumes the game. Components are notified only when the state changes.</summary>
    public static void Pause(bool pause)
    {
        if (IsPaused == pause || App.IsQuitting)
            return;
        IsPaused = pause;
        Notify(Callbacks.WhenPaused, pause);
    }

    public static void Resize(int width, int height)
    {
        if (ScreenSize == new Int2(width, height) || width <= 0 || height <= 0)
            return;
        ScreenSize = new(width, height);
        Resized?.Invoke();
    }

    /// <summary>Ends the game: pauses it, calls WhenQuitting on all components, and only then destroys everything.</summary>
    public static void Quit()
    {
        if (App.IsQuitting)
            return;
        Pause(true);
        App.IsQuitting = true;
        Notify(Callbacks.WhenQuitting, false);
        for (int i = SceneTree.All.Count - 1; i >= 0; i--)
            SceneTree.All[i].Unload();
    }

    static void Notify(Callbacks what, bool paused)
    {
        var components = Activation.Rent();
        Activation.GatherActive(components);
        foreach (var component in components)
            component.Notify(what, paused);
        Activation.Return(components);
    }

    static void Run(FramePhase phase)
    {
        var list = systems[(int)phase];
        for (int i = 0; i < list.Count; i++)
            try { list[i].Run(); }
            catch (Exception e) { EngineLog.Exception(e, null); }
    }

    static List<(int, Action)>[] MakeSystems()
    {
        var lists = new List<(int, Action)>[Enum.GetValues<FramePhase>().Length];
        for (int i = 0; i < lists.Length; i++)
            lists[i] = [];
        return lists;
    }
}
