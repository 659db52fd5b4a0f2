namespace Vantor.Engine;

enum Lifetime : byte
{
    Alive,
    /// <summary>To be destroyed at the end of the frame: readable, but gets no first callback any more.</summary>
    Doomed,
    /// <summary>Its last callbacks run.</summary>
    Ending,
    Destroyed,
}
