namespace Vantor.SDK;

/// <summary>A text like any other, told apart by its class.</summary>
public class TextExtended : Text;
