namespace Vantor.SDK;

// Lookups test each component first and then the objects it provides. The first match is returned.
public abstract partial class DatabaseEntry
{
    [Stored, System.ComponentModel.Description("what this entry has beyond others of its class")]
    List<IDatabaseComponent> databaseComponents = [];

    public bool TryGetDBComponent(Type type, out object data)
    {
        foreach (var component in databaseComponents)
            if (IDatabaseComponentUtilitiies.TryConvert(component, type, out data))
                return true;
        data = null;
        return false;
    }

    public bool TryGetDBComponent<T>(out T data)
    {
        var found = TryGetDBComponent(typeof(T), out var component);
        data = found ? (T)component : default;
        return found;
    }

    /// <summary>Returns the first component of that class, or the first such object that a component provides, or the default value.</summary>
    public T GetDBComponent<T>() => TryGetDBComponent<T>(out var data) ? data : default;

    public IEnumerable<IDatabaseComponent> GetDBComponents() => databaseComponents;

    public IEnumerable<T> GetDBComponents<T>()
    {
        foreach (var component in databaseComponents)
            if (IDatabaseComponentUtilitiies.TryConvert<T>(component, out var data))
                yield return data;
    }

    public bool Contains(Type type) => TryGetDBComponent(type, out _);

    /// <summary>Whether some component offers that object.</summary>
    public bool Contains(EngineObject asset)
    {
        if (asset == null)
            return false;
        foreach (var component in databaseComponents)
            if (component is IDatabaseComponentContainer container)
                foreach (var offered in container.GetAssets())
                    if (offered == asset)
                        return true;
        return false;
    }
}
