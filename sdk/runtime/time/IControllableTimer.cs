namespace Vantor.SDK;

/// <summary>A timer that can be started, stopped and shortened.</summary>
public interface IControllableTimer : ITimer
{
    void StartTimer();

    void StopTimer();

    /// <summary>Ends it now.</summary>
    void SpeedUp();

    void SpeedUp(int timeSkipped) => throw new NotImplementedException($"{GetType().Name} cannot be shortened by seconds.");
}
