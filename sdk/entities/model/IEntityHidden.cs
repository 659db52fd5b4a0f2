namespace Vantor.SDK;

/// <summary>An entity that can be kept without a view until something reveals it.</summary>
public interface IEntityHidden
{
    bool IsForcedHidden { get; set; }
}
