namespace Vantor.Engine;

/// <summary>The kinds of notices that the pointer gives to objects.</summary>
public enum PointerNotice { Down, Up, Click, Enter, Exit, PotentialDrag, BeginDrag, Drag, EndDrag, Wheel }
