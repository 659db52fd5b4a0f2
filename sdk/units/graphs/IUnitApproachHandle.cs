namespace Vantor.SDK;

/// <summary>A component beside a unit that takes over the walk of an <see cref="Approach"/>.</summary>
public interface IUnitApproachHandle
{
    /// <summary>Returns whether a walk has started.</summary>
    bool Approach(Vector3 point);
}
