namespace Vantor.Engine;

/// <summary>Where a filled image grows to; the last two go round the centre, from the top.</summary>
public enum FillKind { Right, Left, Up, Down, Clockwise, CounterClockwise }
