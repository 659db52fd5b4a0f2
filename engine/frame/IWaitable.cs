namespace Vantor.Engine;

/// <summary>An operation that a coroutine can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}
