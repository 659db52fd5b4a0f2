namespace Vantor.SDK;

/// <summary>A formula text that cannot be read.</summary>
public class ParseException(string message) : FormatException(message);
