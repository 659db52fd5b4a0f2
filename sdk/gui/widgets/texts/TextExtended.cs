namespace Vantor.SDK;

/// <summary>A plain text that differs only by its class.</summary>
public class TextExtended : Text;
