namespace Vantor.Engine;

enum Lifetime : byte
{
    Alive,
    /// <summary>It will be destroyed at the end of the frame. It can still be read, but is no longer created, enabled or started.</summary>
    Doomed,
    /// <summary>Its last callbacks are running.</summary>
    Ending,
    Destroyed,
}
