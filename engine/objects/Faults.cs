namespace Vantor.Engine;

/// <summary>Where exceptions of callbacks, routines and systems end: they are logged and stop nothing else.</summary>
static class Faults
{
    public static Action<Exception, EngineObject?> Report = (fault, context) =>
        Console.Error.WriteLine(context is null ? fault.ToString() : $"{context}: {fault}");
}
