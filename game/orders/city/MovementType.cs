namespace Vantor.Game;

/// <summary>How a vehicle begins and ends a path.</summary>
[Flags]
public enum MovementType : byte
{
    Linear = 0,

    /// <summary>It starts from standing.</summary>
    Acceleration = 1,

    /// <summary>It brakes before the end.</summary>
    Breaking = 2,
}
