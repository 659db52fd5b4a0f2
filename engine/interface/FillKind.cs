namespace Vantor.Engine;

/// <summary>The direction in which a filled image grows. The last two go around the centre, starting at the top.</summary>
public enum FillKind { Right, Left, Up, Down, Clockwise, CounterClockwise }
