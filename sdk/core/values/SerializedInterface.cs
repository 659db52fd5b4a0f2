namespace Vantor.SDK;

/// <summary>A stored implementation of an interface: a plain object, or an engine object, which may be destroyed.</summary>
public class SerializedInterface<T> where T : class
{
    [Stored] T classRef;
    [Stored] EngineObject objectRef;

    public SerializedInterface()
    {
        if (!typeof(T).IsInterface)
            throw new ArgumentException($"{typeof(T).Name} должен быть интерфейсом");
    }

    public T Value
    {
        get => objectRef is T found ? EngineObject.IsAlive(found) ? found : null : classRef;
        set
        {
            objectRef = value as EngineObject;
            classRef = value is EngineObject ? null : value;
        }
    }
}
