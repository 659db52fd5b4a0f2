namespace Vantor.Engine;

/// <summary>One animated property of an object, with its current value.</summary>
struct AnimSlot
{
    public AnimTarget Target;
    public object Owner;
    /// <summary>The value used while no clip animates it.</summary>
    public AnimValue Rest;
    public AnimValue Value, Written;
    /// <summary>The size that a factor is applied to.</summary>
    public Vector3 Size;
}
