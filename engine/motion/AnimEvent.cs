namespace Vantor.Engine;

/// <summary>A moment of a clip at which a method is called by name, on whatever component of the animated object has it.</summary>
public sealed class AnimEvent(float time, string method, string? argument)
{
    /// <summary>Seconds from the clip's start.</summary>
    public float Time { get; } = time;
    public string Method { get; } = method;

    /// <summary>The argument, parsed as the method's parameter type: a string, a number, or the path of an asset.</summary>
    public string? Argument { get; } = argument;
}
