namespace Vantor.Engine;

/// <summary>The phases of a frame in which engine systems run, in order.</summary>
public enum FramePhase
{
    /// <summary>Quitting, pausing and resizing of the window. It runs first.</summary>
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
