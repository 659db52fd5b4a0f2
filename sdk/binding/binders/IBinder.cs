namespace Vantor.SDK;

/// <summary>A binder, whatever it draws into.</summary>
interface IBinder
{
    EngineObject Target { get; }

    IEnumerable<IBoundValue> GetDefinedValues();
}
