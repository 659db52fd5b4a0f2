namespace Vantor.Engine;

/// <summary>The component callbacks that are called only on classes that override them. The members are named like the methods.</summary>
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
