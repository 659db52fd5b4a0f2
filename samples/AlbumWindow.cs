namespace Vantor.Samples;

/// <summary>A window that hides the main interface.</summary>
public sealed class AlbumWindow : WindowBase;
