namespace Vantor.Engine;

/// <summary>A value of a clip: up to four numbers, or an object such as a sprite.</summary>
struct AnimValue
{
    public Vector4 Number;
    public object? Thing;

    public readonly bool Equals(in AnimValue other) => Number == other.Number && ReferenceEquals(Thing, other.Thing);
}
