namespace Vantor.SDK;

/// <summary>A binder with any type of target.</summary>
interface IBinder
{
    EngineObject Target { get; }

    IEnumerable<IBoundValue> GetDefinedValues();
}
