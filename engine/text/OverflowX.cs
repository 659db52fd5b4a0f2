namespace Vantor.Engine;

/// <summary>What a text does at the side edges of its rectangle.</summary>
public enum OverflowX { Wrap, Overflow }
