namespace Vantor.Engine;

/// <summary>One entry of a map, or one item of a list (with an empty key).</summary>
public readonly record struct DataEntry(string Key, int Line, int Column, DataNode Value);
