namespace Vantor.Engine;

/// <summary>A value that a clip gives: up to four numbers, or a thing such as a sprite.</summary>
struct AnimValue
{
    public Vector4 Number;
    public object? Thing;

    public readonly bool Equals(in AnimValue other) => Number == other.Number && ReferenceEquals(Thing, other.Thing);
}
