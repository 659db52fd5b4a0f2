namespace Vantor.Game;

/// <summary>What the pictures of a vehicle need to know of its motion.</summary>
public interface IDrivenVehicle
{
    /// <summary>Raised once in each frame in which it drives, and after it was put somewhere.</summary>
    event Action OnMoved;

    Vector3 Pos { get; }

    /// <summary>Where its front points.</summary>
    Vector3 Direction { get; }

    bool IsMove { get; }
}
