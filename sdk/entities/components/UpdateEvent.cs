namespace Vantor.SDK;

/// <summary>The updates that the data of a component kind asks for.</summary>
[Flags]
public enum UpdateEvent
{
    Noone = 0,
    PerFrame = 1,
    PerSecond = 2,
}
