namespace Vantor.Engine;

/// <summary>The kind of a value in a designer text.</summary>
public enum DataKind : byte
{
    /// <summary>Nothing was written, which is a mistake: an unquoted # starts a comment.</summary>
    Empty,
    /// <summary>`~`, an explicit null.</summary>
    None,
    Text,
    List,
    Map,
}
