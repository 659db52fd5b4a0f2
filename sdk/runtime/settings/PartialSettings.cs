namespace Vantor.SDK;

/// <summary>
/// Settings that are merged from this asset and from <see cref="DataContainer"/> assets. All pieces are kept in one list, higher priorities first.
/// </summary>
public abstract class PartialSettings<TSelf, T> : Settings<TSelf>
    where TSelf : PartialSettings<TSelf, T>
    where T : IRegistrable, new()
{
    static readonly PriorityList<T> Registered = [];

    /// <summary>This asset's own piece.</summary>
    public T Data = new();

    public static PriorityList<T> RegisteredData => Registered;

    /// <summary>Adds a piece, once.</summary>
    public void Register(T _data, Delay.Priority _priority = Delay.Priority.Normal)
    {
        if (Registered.Contains(_data))
            return;
        Registered.Add(_data, _priority);
        OnRegistered(_data, _priority);
    }

    public void Unregister(T _data)
    {
        if (Registered.Remove(_data))
            OnUnregistered(_data);
    }

    protected virtual void OnRegistered(T _data, Delay.Priority _priority) => _data.Register();

    protected virtual void OnUnregistered(T _data) => _data.Unregister();

    /// <summary>Unregisters all pieces and registers them again, after the collections that hold them were recreated.</summary>
    protected static void Reload()
    {
        var settings = Instance;
        var pieces = new List<T>(Registered);
        foreach (var piece in pieces)
            settings.OnUnregistered(piece);
        foreach (var piece in pieces)
            settings.OnRegistered(piece, piece.GetRegisterPriority);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Register(Data);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Unregister(Data);
    }

    /// <summary>
    /// A piece in its own asset. It is only added to the list, and nothing is notified before the next <see cref="Reload"/>.
    /// </summary>
    public class DataContainer : DataAsset, IRegistrable
    {
        public Delay.Priority Priority;
        public T Data = new();

        public virtual void Register() => Registered.Add(Data, Priority);

        public virtual void Unregister() => Registered.Remove(Data);

        protected override void WhenEnabled() => Register();

        protected override void WhenDisabled() => Unregister();
    }
}
