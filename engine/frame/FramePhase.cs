namespace Vantor.Engine;

/// <summary>The places in a frame into which parts of the engine plug themselves, in the order in which they run.</summary>
public enum FramePhase
{
    /// <summary>Quit, pause and size of the window, before everything.</summary>
    Window,
    /// <summary>Pointer and interface events, after the earliest components.</summary>
    Pointer,
    /// <summary>Bodies and contacts; in every fixed step, after components and coroutines.</summary>
    Bodies,
    /// <summary>Tweens, animators, timelines, their events, particles: after components and coroutines.</summary>
    Motion,
    /// <summary>Sounds, after all components.</summary>
    Sound,
    /// <summary>Places of interface elements.</summary>
    Layout,
    /// <summary>Meshes, batches, cameras, and what is no longer seen.</summary>
    Drawing,
}
