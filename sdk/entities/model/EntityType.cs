namespace Vantor.SDK;

/// <summary>A label that designers may give an entity.</summary>
public enum EntityType : byte
{
    NONE = 0,
    STORAGE = 1,
    TOWER = 2,
}
