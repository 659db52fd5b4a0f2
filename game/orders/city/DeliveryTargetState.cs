namespace Vantor.Game;

/// <summary>How far the order of a delivery target is. A higher value asks more urgently for the player's attention.</summary>
public enum DeliveryTargetState : byte
{
    NoQuest = 0,

    /// <summary>Its order was dropped, and the wait for the next one runs.</summary>
    None = 1,

    Active = 2,

    /// <summary>The player has all goods for it.</summary>
    Ready = 3,

    Pending = 4,
    Complete = 5,
}
