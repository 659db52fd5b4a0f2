namespace Vantor.SDK;

/// <summary>An entity that stands in for a building while it is built.</summary>
public interface IEntityBuilder
{
    /// <summary>The type that is being built.</summary>
    EntityData BuildTarget { get; }
}
