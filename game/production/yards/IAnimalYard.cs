namespace Vantor.Game;

/// <summary>An entity whose animals do its work. Production windows take its recipes from their type.</summary>
public interface IAnimalYard
{
    EntityData UnitType { get; }

    /// <summary>How many animals fit into it.</summary>
    int MaxUnits { get; }
}
