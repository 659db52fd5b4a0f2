namespace Vantor.Game;

/// <summary>The kinds of places that an item can come from.</summary>
[Flags]
public enum ProducerType
{
    Entity = 1,
    Clicker = 2,
    SpawnZone = 4,
    EntitiesWithTasks = 16,
    Achievement = 32,
    Clearable = 64,
    Everything = Entity | Clicker | SpawnZone | EntitiesWithTasks | Achievement | Clearable,
}
