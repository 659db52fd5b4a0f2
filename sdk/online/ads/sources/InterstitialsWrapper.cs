namespace Vantor.SDK;

/// <summary>Base of the sources of interstitials.</summary>
public abstract class InterstitialsWrapper : AdBase;
