namespace Vantor.Engine;

/// <summary>Handles the signals of the timeline that plays on the same object.</summary>
public interface ISignalReceiver
{
    void OnNotify(TimelinePlayer origin, Signal signal, object? context);
}
