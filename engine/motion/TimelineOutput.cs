namespace Vantor.Engine;

/// <summary>A track of a timeline and the object that is bound to it.</summary>
public readonly record struct TimelineOutput(Track Source, EngineObject? Target);
