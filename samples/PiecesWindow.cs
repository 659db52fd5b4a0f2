namespace Vantor.Samples;

/// <summary>A window that only shows things needs no more than its name.</summary>
public sealed class PiecesWindow : WindowBase;
