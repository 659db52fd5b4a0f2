namespace Vantor.Engine;

/// <summary>What stands at one place of a designer text.</summary>
public enum DataKind : byte
{
    /// <summary>Nothing was written, which is a mistake: an unquoted # starts a comment.</summary>
    Empty,
    /// <summary>`~`: none, on purpose.</summary>
    None,
    Text,
    List,
    Map,
}
