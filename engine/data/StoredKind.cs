namespace Vantor.Engine;

/// <summary>How values of a type are stored and copied.</summary>
enum StoredKind : byte
{
    /// <summary>Not at all: delegates, threads, streams and other classes that are not ours.</summary>
    None,
    /// <summary>Numbers, texts, enumerations and structures of them: a copy is an assignment.</summary>
    Value,
    /// <summary>A structure that holds references.</summary>
    Record,
    /// <summary>Scene objects, components and assets: referred to, never copied as part of something else.</summary>
    Engine,
    Array,
    List,
    Map,
    /// <summary>A plain object of one of our classes, copied with its stored fields.</summary>
    Plain,
    /// <summary>An interface or <see cref="object"/>: the value's own class decides.</summary>
    Open,
}
