namespace Vantor.Engine;

/// <summary>A track of a timeline and what the player lets it drive.</summary>
public readonly record struct TimelineOutput(Track Source, EngineObject? Target);
