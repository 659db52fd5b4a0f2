namespace Vantor.Game;

/// <summary>A vehicle that has a route of its own for each generator of orders.</summary>
public interface ITaskTransport : ICargoTransport
{
    void Send(int taskId);
}
