namespace Vantor.Engine;

/// <summary>The kinds of pointer events that objects receive.</summary>
public enum PointerNotice { Down, Up, Click, Enter, Exit, PotentialDrag, BeginDrag, Drag, EndDrag, Wheel }
