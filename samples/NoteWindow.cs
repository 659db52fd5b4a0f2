namespace Vantor.Samples;

/// <summary>A window that lies over others.</summary>
public sealed class NoteWindow : WindowBase;
