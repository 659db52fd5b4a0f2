namespace Vantor.Engine;

/// <summary>What a text does with lines for which its rectangle has no room.</summary>
public enum OverflowY { Overflow, Truncate }
