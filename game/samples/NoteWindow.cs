namespace Vantor.Game;

/// <summary>A window that lies over others.</summary>
public sealed class NoteWindow : WindowBase;
