namespace Vantor.Game;

/// <summary>The vehicle of a delivery building. A null path stands for the vehicle's own.</summary>
public interface ICargoTransport
{
    /// <summary>It is back in its park, also when it was put there.</summary>
    event Action OnReturn;

    event Action OnUnload;

    /// <summary>It is loaded and about to leave.</summary>
    event Action OnLoad;

    /// <summary>The player tapped it while it was parked.</summary>
    event Action OnTransportTap;

    /// <summary>True while it drives, and from a speed-up until it is back.</summary>
    bool IsMoving { get; }

    void PutInPark(bool cargo);

    /// <summary>Makes it arrive from outside in so many seconds.</summary>
    void Summon(bool cargo, int seconds, VehiclePath pathIn = null);

    /// <summary>Loads it and sends it out, to be back after the timeout in seconds.</summary>
    void Send(long timeout, VehiclePath pathOut = null, VehiclePath pathIn = null);

    void SpeedUp();
    void ChangeArriveTime(long timeout);
    void UnLoad();
}
