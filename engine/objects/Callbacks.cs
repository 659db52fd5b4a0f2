namespace Vantor.Engine;

/// <summary>The callbacks of a component that are only called on classes overriding them; named like the methods.</summary>
[Flags]
enum Callbacks
{
    WhenStarted = 1,
    EveryFrame = 2,
    AfterFrame = 4,
    EveryStep = 8,
    WhenPaused = 16,
    WhenQuitting = 32,
    WhenResized = 64,
    WhenParentChanged = 128,
    WhenChildrenChanged = 256,
    WhenUnseen = 512,
}
