namespace Vantor.SDK;

/// <summary>What an entity is doing. The numbers are saved and never change.</summary>
public enum EntityState : byte
{
    NONE = 0,
    BUILD = 1,
    UPGRADE = 2,
    IDLE = 3,
    PRODUCE = 4,
    MOVE = 5,
    ATTACK = 6,
    BROKEN = 7,
    STATIC = 8,
    AWAY = 9,
    QUEST = 10,
    MOVE_IN = 11,
    MOVE_OUT = 12,
    MOVE_OUT_SAD = 13,
}
