namespace Vantor.Engine;

/// <summary>Passes from a flow output to the inputs connected to it. A node that waits keeps it and hands it on later.</summary>
public readonly struct Flow;
