namespace Vantor.Engine;

/// <summary>One piece of content that a key stands for.</summary>
public readonly record struct ContentLocation(string PrimaryKey, Type Type);
