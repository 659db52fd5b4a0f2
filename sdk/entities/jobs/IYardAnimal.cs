namespace Vantor.SDK;

/// <summary>An entity that lives in a yard.</summary>
public interface IYardAnimal
{
    EntityBase Yard { get; }
}
