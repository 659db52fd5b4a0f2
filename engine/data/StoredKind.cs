namespace Vantor.Engine;

/// <summary>How values of a type are stored and copied.</summary>
enum StoredKind : byte
{
    /// <summary>Not stored: delegates, threads, streams and other classes from outside the game.</summary>
    None,
    /// <summary>Numbers, strings, enums and structs of them. They are copied by assignment.</summary>
    Value,
    /// <summary>A structure that holds references.</summary>
    Record,
    /// <summary>Scene objects, components and assets. Only the reference is copied.</summary>
    Engine,
    Array,
    List,
    Map,
    /// <summary>A plain object of one of our classes, copied with its stored fields.</summary>
    Plain,
    /// <summary>An interface or <see cref="object"/>. The run-time class of the value decides.</summary>
    Open,
}
